/*
 * Serves the debit card from application to bill. The state lies in `Cards` as three codes per
 * account, and each endpoint checks them before it acts. Saving a form sets `application` to "01";
 * activation needs an accepted application, an approved holder and a waiting card, and moves
 * `card` to "03" and a minute later to "04". Only then do the number, the balance and the PIN
 * change become available. Checks come before changes, so a refused call leaves the card as it
 * was.
 */
import { readFileSync } from 'node:fs'
import { languageOf } from '../../language.ts'
import { applied } from '../../texts.ts'
import { countries } from '../certification/countries.ts'
import { emailPattern } from '../contacts.ts'
import type { Call, Endpoints } from '../endpoint.ts'
import { accountRead } from '../products/endpoints.ts'
import { pageOf } from '../products/pageOf.ts'
import { Refusal } from '../Refusal.ts'
import { serviceTime } from '../serviceTime.ts'
import { cardNumber, ztk } from './Cards.ts'
import { questions } from './questions.ts'
import { activating, alreadyApplied, noCard, pinChanged, wrongAnswer, wrongCard } from './texts.ts'

/** A PNG of the app's own `cardFace.svg`. */
const cardPicture = readFileSync(new URL('cardPicture.png', import.meta.url), 'base64')

/**
 * One to twenty letters without spaces or digits: "Shanghai" fits, "Xiao2" does not.
 */
const letters = /^[A-Za-z]{1,20}$/

/** The fields of an application in their order. */
const formats: Readonly<Record<string, RegExp>> = {
  firstName: letters,
  lastName: letters,
  address: /^.{10,}$/,
  addressEn: /^[A-Za-z\d., ]{1,100}$/,
  certificateType: /^02$/,
  certificateNumber: /^[A-Za-z\d]+$/,
  countryCode: new RegExp(`^(ZH|${countries.map(({ id }) => id).join('|')})$`),
  passportImage: /./,
  holdCertificateImage: /./,
  addressImage: /./,
  mailAddress: emailPattern,
  zipCode: /^\d{1,10}$/,
  phoneNumber: /^\+\d*[1-9]\d*$/,
  sex: /^[MF]$/,
  province: letters,
  city: letters,
  birthday: /^(0[1-9]|1[0-2])-(0[1-9]|[12]\d|3[01])-(19|20)\d\d$/,
}

export const cardEndpoints: Endpoints = {
  'GET /api/userCardCertify/status': accountRead(({ account }, { cards }) => cards.of(account).application),
  'GET /api/userCardCertify/checkHasCardCertify': accountRead(({ account }, { cards }) => {
    // Any state but "" counts as applied, so the app gets a refusal from the moment the form is
    // saved.
    if (cards.of(account).application) throw new Refusal(alreadyApplied)
    return null
  }),
  'POST /api/userCardCertify/save': {
    form: 'plain',
    msg: applied,
    answer({ account, fields }, { cards, photos }) {
      if (cards.of(account).application) throw new Refusal(alreadyApplied)
      // The key order of `formats` is part of the check, so moving an entry there changes which
      // forms are accepted.
      fields.expectTexts(Object.keys(formats))
      for (const [name, format] of Object.entries(formats))
        if (!format.test(fields.text(name))) throw new Refusal(`${name} has a wrong format`)
      // The patterns of the three images accept any character; this is what ties them to stored
      // photos.
      photos.expectIn(fields, ['passportImage', 'holdCertificateImage', 'addressImage'])
      cards.change(account, { application: '01' })
      return null
    },
  },

  'GET /api/debitcard/info': accountRead(({ account }, { cards }) => {
    const { application, holder, card } = cards.of(account)
    // Also holds while an application is still under review. The code "2" sets this case apart
    // from ordinary refusals.
    if (application !== '02') throw new Refusal(noCard, '2')
    const state = { cardHolderStatus: holder, status: card }
    if (card !== '04') return state
    const assetBalance = cards.wallet.balanceOf(account, ztk).toNumber()
    return { ...state, cardNo: cardNumber(account), cardImg: cardPicture, assetBalance }
  }),

  'GET /api/debitcard/getSecurityQuestion': {
    form: 'plain',
    answer: ({ request }) => texts(questions, request),
  },
  'GET /api/debitcard/listAccountSecurityQuestion': {
    form: 'plain',
    answer({ account, request }, { cards }) {
      // Answers are keyed by question id, so `in` keeps just the questions that this account has
      // answered.
      const { answers } = cards.of(account)
      return texts(
        questions.filter(({ id }) => id in answers),
        request,
      )
    },
  },

  'GET /api/debitcard/setAnswerAndPwd': {
    form: 'plain',
    answer(call, { cards, clock }) {
      const { account, fields, request } = call
      const { application, holder, card } = cards.of(account)
      // A card in state "03" or "04" is not ready, so a second activation is refused.
      const isReady = application === '02' && holder === '03' && card === '02'
      // `cardNumber` puts spaces between its groups, while the caller has to send sixteen digits
      // in a row.
      if (!isReady || fields.text('cardNumber') !== cardNumber(account).replaceAll(' ', ''))
        throw new Refusal(wrongCard)
      const question = fields.text('questionId')
      if (!questions.some(({ id }) => String(id) === question)) throw new Refusal('unknown question')
      // Has to precede the change: a bad PIN leaves the card in "02", and the holder can try
      // again.
      checkPin(call)
      // Replaces the whole record of answers, so the card ends up with exactly this one.
      cards.change(account, { card: '03', answers: { [question]: fields.text('answer') } })
      clock.after(60_000, () => {
        // The state is read again because it may have changed during the minute. Only a card that
        // is still being activated becomes active.
        if (cards.of(account).card === '03') cards.change(account, { card: '04' })
      })
      return activating[languageOf(request)]
    },
  },
  'GET /api/debitcard/setCardPin': {
    form: 'plain',
    answer(call, { cards, codes }) {
      const { account, fields, request } = call
      // Taken before the answer is checked, so each attempt costs a proof and a wrong answer means
      // entering a new code.
      codes.takeProof(account, '07')
      const { card, answers } = cards.of(account)
      if (card !== '04') throw new Refusal(noCard)
      // A question that was never answered yields undefined, which equals no text and is refused.
      if (answers[fields.text('questionId')] !== fields.text('answer')) throw new Refusal(wrongAnswer)
      checkPin(call)
      return pinChanged[languageOf(request)]
    },
  },

  'GET /api/debitcard/pageTransactionHistory': accountRead(({ account, fields, request }, { cards }) => {
    // `kind` is spread first so that the text in one language replaces its `description` in all of
    // them. Purchases keep their `currency` and `rate`; deposits have neither.
    const rows = cards.wallet.movementsOf(account).map(({ time, symbol, amount, kind }) => ({
      ...kind,
      transactionDate: serviceTime(time),
      assetSymbol: symbol,
      assetAmount: amount.toNumber(),
      description: kind.description[languageOf(request)],
    }))
    return pageOf(rows, fields, 'pageNumber')
  }),
}

function texts(asked: typeof questions, request: Call['request']) {
  // The caller's language is picked per request, since the list itself holds all of them.
  return asked.map(({ id, description }) => ({ id, description: description[languageOf(request)] }))
}

/** PINs are not stored, because nothing asks for them. */
function checkPin({ fields }: Call): void {
  // Tested as text, so leading zeros count: "004291" is valid, "40291" is not.
  if (!/^\d{6}$/.test(fields.text('pwd'))) throw new Refusal('pwd must be six digits')
}
