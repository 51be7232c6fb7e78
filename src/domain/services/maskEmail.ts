/** "lin-wei@mail.example" is "li****ei@mail.example". A name of up to four letters shows in full. */
export function maskEmail(email: string): string {
  return email.replace(/(.{2}).+(.{2}@.+)/g, '$1****$2')
}
