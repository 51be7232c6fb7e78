import type { agreement as chinese } from '../zh/agreement'

export const agreement = {
  'zorbFunds.assetsAgreement1':
    'This agreement is between you and the service that runs the products (“the service”). It applies to your product account and to everything you buy with it.',
  'zorbFunds.assetsAgreement2':
    'By ticking “I have read” and submitting a purchase, you accept this agreement. If you do not agree, please do not buy.',
  'zorbFunds.assetsAgreement3': '1. Account',
  'zorbFunds.assetsAgreement4':
    'The service keeps the product account. It is separate from your account on the blockchain.',
  'zorbFunds.assetsAgreement5':
    'The product account belongs to the blockchain account you log in with. It cannot be passed on to anyone else.',
  'zorbFunds.assetsAgreement6':
    'You confirm that the assets you pay in are yours to use, and that the law where you live allows you to buy such products.',
  'zorbFunds.assetsAgreement7':
    'Keep your password, private keys and verification codes safe. Whatever is done with them counts as done by you.',
  'zorbFunds.assetsAgreement8': '2. Deposits',
  'zorbFunds.assetsAgreement9':
    'A deposit is a payment from your blockchain account to the account of the service. You see the network fee before you confirm.',
  'zorbFunds.assetsAgreement10':
    'Once the payment is confirmed, the service credits the amount to your product account.',
  'zorbFunds.assetsAgreement11': 'The product account takes only the assets listed in the deposit window.',
  'zorbFunds.assetsAgreement12': 'A payment that has been written into the blockchain cannot be undone.',
  'zorbFunds.assetsAgreement13': '3. Purchases',
  'zorbFunds.assetsAgreement14': 'Each product’s rate, minimum and term stand on the product page.',
  'zorbFunds.assetsAgreement15': 'The amount must be a multiple of 100 and not below the minimum.',
  'zorbFunds.assetsAgreement16':
    'A purchase creates an order, and its amount leaves the balance of your product account.',
  'zorbFunds.assetsAgreement17':
    'Some products can be bought with locked assets as well. The purchase page lists the assets you can use.',
  'zorbFunds.assetsAgreement18': '4. Earnings',
  'zorbFunds.assetsAgreement19':
    'The service works out the earnings by the terms of the product and records them in the order.',
  'zorbFunds.assetsAgreement20': 'The rate on the product page is not a guarantee of earnings.',
  'zorbFunds.assetsAgreement21': 'You can look up what an order has earned on the page of your orders at any time.',
  'zorbFunds.assetsAgreement22': '5. Redemption',
  'zorbFunds.assetsAgreement23': 'Products without a fixed term can be redeemed at any time.',
  'zorbFunds.assetsAgreement24':
    'Products with a fixed term are redeemed when the term ends. Where an order offers early redemption, it can be redeemed before that.',
  'zorbFunds.assetsAgreement25':
    'After redemption, your investment and its earnings are credited to your product account.',
  'zorbFunds.assetsAgreement26': '6. Pledges',
  'zorbFunds.assetsAgreement27':
    'You can pledge the orders listed on the pledge page to the service, and apply for their return later.',
  'zorbFunds.assetsAgreement28': 'The service reviews every application. The pledge page shows how far the review is.',
  'zorbFunds.assetsAgreement29': '7. Withdrawals',
  'zorbFunds.assetsAgreement30':
    'You can apply to have the available balance of your product account paid back to your blockchain account.',
  'zorbFunds.assetsAgreement31':
    'Once it has accepted the application, the service pays to your account. The payment can take longer when the network is busy.',
  'zorbFunds.assetsAgreement32': '8. Other terms',
  'zorbFunds.assetsAgreement33':
    'Maintenance, network faults and events beyond the service’s control can interrupt the service.',
  'zorbFunds.assetsAgreement34': 'The products and this agreement may change. The announcements apply.',
  'zorbFunds.assetsAgreement35': 'The ledger shows every movement of your product account.',
  'zorbFunds.assetsAgreement36': 'If you think that an entry is wrong, contact support and give the order number.',
  'zorbFunds.assetsAgreement37': 'If one part of this agreement is not valid, all other parts remain in force.',
} satisfies Record<keyof typeof chinese, string>
