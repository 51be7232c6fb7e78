/** A mobile number with "+" and the dialling code. */
export const mobilePattern = /^\+\d{7,17}$/
export const emailPattern = /^[^\s@]+@[^\s@]+\.[^\s@]+$/
