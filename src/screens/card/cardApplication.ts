import type { ApplicationForm } from './applicationForm'

/** Returns the record that the services expect, with its fields in their order. */
export function cardApplication(form: ApplicationForm) {
  const [year, month, day] = form.birthDate.split('-')
  return {
    firstName: form.firstName,
    lastName: form.lastName,
    address: form.address,
    addressEn: form.addressEn,
    certificateType: '02',
    certificateNumber: form.certificateNumber,
    countryCode: form.countryCode,
    passportImage: form.passportImage,
    holdCertificateImage: form.holdCertificateImage,
    addressImage: form.addressImage,
    mailAddress: form.mailAddress,
    zipCode: form.zipCode,
    phoneNumber: `+${form.mobileCode}${form.phoneNumber}`,
    sex: form.sex,
    province: form.province,
    city: form.city,
    birthday: `${month}-${day}-${year}`,
  }
}
