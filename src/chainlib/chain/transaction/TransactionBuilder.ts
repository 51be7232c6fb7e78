import { bytesToHex, concatBytes, hexToBytes } from '@noble/hashes/utils.js'
import { ChainConfig } from '../../ChainConfig'
import { hash, PrivateKey, PublicKey, Signature } from '../../ecc'
import { ByteBuffer } from '../../serializer/ByteBuffer'
import { ChainTypes, type OperationName } from '../../serializer/ChainTypes'
import { type OperationInput, ops } from '../../serializer/records'
import type { OperationPair } from '../../serializer/records/operations'
import { member } from '../../serializer/Serializer'
import {
  ANSWER_MS,
  chainNode,
  type InclusionNotice,
  requireNode,
  UnsentError,
  type WireTransaction,
} from '../ChainNode'
import { chainClock } from '../chainClock'
import type { ChainObject, DynamicGlobalProperties } from '../objects'
import { BroadcastError, fateOf } from './BroadcastError'
import { completeProposal, setCommitteeReview } from './proposals'
import { addWalletSigners, type PotentialSigners, type Signer, type SigningWallet } from './signers'
import { toWire } from './toWire'
import { withRequiredFees } from './withRequiredFees'

type ProposalOptions = Omit<OperationInput<'proposal_create'>, 'proposed_ops'>

/** A wallet with the id of its chain. */
interface ChainWallet extends SigningWallet {
  readonly wallet: { readonly wallet_object: { readonly chain_id: string } }
}

/** Builds, signs and sends one transaction. After `finalize` its operations cannot change, and its expiration only by `finalizeAgain`. */
export class TransactionBuilder {
  /** Number of the block that the transaction refers to: only later ones can include it. 0 until it is finalized. */
  reference_block = 0
  /** Its lowest 16 bits. */
  ref_block_num = 0
  ref_block_prefix = 0
  /** Seconds since 1970; 0 until it is set. */
  expiration = 0
  operations: readonly OperationPair[] = []
  signatures: readonly Uint8Array[] = []
  signer_private_keys: readonly (readonly [key: PrivateKey, public_key: PublicKey | null])[] = []
  /** The bytes to sign. Undefined until the transaction is finalized. */
  tr_buffer: Uint8Array | undefined
  signed = false

  #finalizing: Promise<void> | undefined
  #sending: Promise<InclusionNotice> | undefined
  #isAccepted = false
  #onAccepted: (() => void)[] = []
  /** Whether an earlier attempt may have succeeded, because the connection was lost before the reply. */
  #isFateOpen = false

  /** Adds an operation. `set_required_fees` sets a missing fee. */
  add_type_operation<Name extends OperationName>(name: Name, operation: OperationInput<Name>): void {
    this.add_operation(this.get_type_operation(name, operation))
  }

  /** Returns the operation that `add_type_operation` would add. */
  get_type_operation<Name extends OperationName>(name: Name, operation: OperationInput<Name>): OperationPair {
    this.#requireOpen()
    if (!name) throw new Error('name')
    if (!operation) throw new Error('operation')
    if (!Object.hasOwn(ops, name)) throw new Error(`Unknown operation ${name}`)
    const id: number | undefined = ChainTypes.operations.number(name)
    if (id === undefined) throw new Error(`unknown operation: ${name}`)

    const record: { fromObject(json: object): Readonly<Record<string, unknown>> } = ops[name]
    const complete = { ...operation, fee: member(operation, 'fee') ?? { amount: 0, asset_id: '1.3.0' } }
    return [id, record.fromObject(name === 'proposal_create' ? completeProposal(complete) : complete)]
  }

  add_operation(operation: OperationPair): void {
    this.#requireOpen()
    if (!operation) throw new Error('operation')
    if (!Array.isArray(operation)) throw new Error('Expecting array [operation_id, operation]')
    this.operations = [...this.operations, operation]
  }

  /** Reads the chain's time and the committee's review period, which expiration times depend on. */
  async update_head_block(): Promise<void> {
    const db = requireNode().db_api()
    const [[properties], [head]] = await Promise.all([
      db.exec('get_objects', [['2.0.0']], ANSWER_MS),
      db.exec('get_objects', [['2.1.0']], ANSWER_MS),
    ])
    if (!isHead(head)) throw new Error(NO_HEAD)
    chainClock.headSeen(head.time)
    setCommitteeReview(Number(member(properties?.['parameters'], 'committee_proposal_review_period')))
  }

  set_expire_seconds(sec: number): number {
    this.#requireOpen()
    this.expiration = chainClock.baseSeconds() + sec
    return this.expiration
  }

  /** Sets missing fees to those that the node requires. The asset is that of each fee, not `_asset_id`. */
  set_required_fees(_asset_id?: string, removeDuplicates = false): Promise<void> {
    this.#requireOpen()
    if (this.operations.length === 0) throw new Error('add operations first')
    return this.#setRequiredFees(removeDuplicates)
  }

  async #setRequiredFees(alikeOnce: boolean): Promise<void> {
    const asked = this.operations
    const priced = await withRequiredFees(asked, alikeOnce)
    this.#requireOpen()
    // Operations may have been added or removed during the request.
    this.operations = this.operations.map(operation => priced[asked.indexOf(operation)] ?? operation)
  }

  /**
   * Reads the head block that the transaction refers to, and serializes the transaction. `lifetime`: seconds from then until it
   * expires, unless its expiration is set.
   */
  finalize(lifetime = ChainConfig.expire_in_secs): Promise<void> {
    this.#finalizing ??= this.#finalize(lifetime).finally(() => {
      this.#finalizing = undefined
    })
    return this.#finalizing
  }

  /**
   * Like `finalize`, also for a transaction that was finalized before: it then expires `lifetime` seconds from now. Does nothing once it
   * is signed, so that another try sends the same bytes.
   */
  async finalizeAgain(lifetime?: number): Promise<void> {
    if (this.signed) return
    this.tr_buffer = undefined
    this.expiration = 0
    await this.finalize(lifetime)
  }

  async #finalize(lifetime: number): Promise<void> {
    this.#requireOpen()
    const [head] = await requireNode()
      .db_api()
      .exec('get_objects', [['2.1.0']], ANSWER_MS)
    if (!isHead(head)) throw new Error(NO_HEAD)
    chainClock.headSeen(head.time)
    const blockId = ByteBuffer.fromHex(head.head_block_id)
    blockId.position = 4
    const fixed = {
      ref_block_num: head.head_block_number & 0xffff,
      ref_block_prefix: blockId.readUint(4),
      expiration: this.expiration || chainClock.baseSeconds() + lifetime,
    }
    const tr_buffer = ops.transaction.toBuffer({ ...fixed, operations: this.operations })
    Object.assign(this, fixed, { reference_block: head.head_block_number, tr_buffer })
  }

  /** Returns the transaction id, which does not depend on the signatures. */
  id(): string {
    return hash.sha256(this.#finalBytes(), 'hex').slice(0, 40)
  }

  /** Returns the JSON form, whether or not the transaction is finalized. */
  toObject(): WireTransaction {
    return ops.signed_transaction.toObject(this)
  }

  serialize(): WireTransaction {
    return this.toObject()
  }

  /** Returns all keys and addresses that could sign this transaction. */
  async get_potential_signatures(): Promise<PotentialSigners> {
    const db = requireNode().db_api()
    const json = this.toObject()
    const [pubkeys, addys] = await Promise.all([
      db.exec('get_potential_signatures', [json], ANSWER_MS),
      db.exec('get_potential_address_signatures', [json], ANSWER_MS),
    ])
    return { pubkeys, addys }
  }

  /** Returns those of the available keys that must sign. */
  async get_required_signatures(available_keys: readonly string[]): Promise<readonly string[]> {
    if (available_keys.length === 0) return []
    return requireNode().db_api().exec('get_required_signatures', [this.toObject(), available_keys], ANSWER_MS)
  }

  add_signer(private_key: PrivateKey, public_key?: PublicKey | string): void {
    if (!(private_key instanceof PrivateKey)) throw new Error('required PrivateKey object')
    if (this.signed) throw new Error('already signed')
    if (this.signer_private_keys.some(([held]) => held.d === private_key.d)) return
    const publicKey =
      typeof public_key === 'string'
        ? PublicKey.fromPublicKeyString(public_key)
        : (public_key ?? private_key.toPublicKey())
    this.signer_private_keys = [...this.signer_private_keys, [private_key, publicKey]]
  }

  add_signers(signers: readonly Signer[]): void {
    for (const [key, publicKey] of signers) this.add_signer(key, publicKey)
  }

  /** Signs with the added keys, and removes them. */
  sign(chain_id: string | undefined = chainNode()?.chain_id): void {
    const bytes = this.#finalBytes()
    if (this.signed) throw new Error('already signed')
    if (this.signer_private_keys.length === 0) {
      throw new Error('Transaction was not signed. Do you have a private key? [no_signers]')
    }
    if (!chain_id) throw new Error('Transaction was not signed: the chain id is not known yet')
    const signedBytes = concatBytes(hexToBytes(chain_id), bytes)
    this.signatures = this.signer_private_keys.map(([key]) => Signature.signBuffer(signedBytes, key).toBuffer())
    this.signer_private_keys = []
    this.signed = true
  }

  /**
   * Sends the transaction and waits until it is included in a block, without a timeout. Calls `was_broadcast_callback`
   * when the node has accepted it. Further calls return the same promise, or send the same bytes again after a failure.
   * Rejects with a `BroadcastError` if sending fails.
   */
  broadcast(was_broadcast_callback?: () => void): Promise<InclusionNotice> {
    if (was_broadcast_callback) {
      this.#onAccepted.push(was_broadcast_callback)
      if (this.#isAccepted) this.#tellAccepted()
    }
    if (!this.#sending) {
      this.#sending = this.#broadcast()
      this.#sending.catch(() => {
        this.#sending = undefined
        this.#onAccepted = []
      })
    }
    return this.#sending
  }

  async #broadcast(): Promise<InclusionNotice> {
    if (!this.tr_buffer) await this.finalize()
    if (!this.signed) this.sign()
    if (this.operations.length === 0) throw new Error('no operations')
    const json = this.toObject()
    const node = chainNode()
    if (!node) throw this.#failure(new UnsentError('No connection to a chain node'), json)
    return new Promise((resolve, reject) => {
      node
        .network_api()
        .exec('broadcast_transaction_with_callback', [resolve, json])
        .then(
          () => {
            this.#isAccepted = true
            this.#tellAccepted()
          },
          error => reject(this.#failure(error, json)),
        )
    })
  }

  #tellAccepted(): void {
    for (const callback of this.#onAccepted.splice(0)) {
      try {
        callback()
      } catch (error) {
        // The node has accepted the transaction, so an error in a callback must not reject the promise.
        console.error('was_broadcast_callback', error)
      }
    }
  }

  #failure(error: unknown, json: WireTransaction): BroadcastError {
    const fate = fateOf(error)
    if (fate === 'unknown') this.#isFateOpen = true
    const bytes = this.#finalBytes()
    const details = `chainlib  digest ${hash.sha256(bytes, 'hex')} transaction ${bytesToHex(bytes)} ${JSON.stringify(json)}`
    const failure = new BroadcastError(error, this.#isFateOpen ? 'unknown' : fate, details)
    console.error(failure)
    return failure
  }

  /** Replaces the operations by one proposal that contains them. Removes the signers. */
  propose(proposal_create_options: ProposalOptions): this {
    this.#requireOpen()
    if (this.operations.length === 0) throw new Error('add operation first')
    if (!proposal_create_options) throw new Error('proposal_create_options')
    if (!proposal_create_options.fee_paying_account) throw new Error('proposal_create_options.fee_paying_account')
    const proposed_ops = this.operations.map(operation => ({ op: toWire(operation) }))
    const proposal = this.get_type_operation('proposal_create', { ...proposal_create_options, proposed_ops })
    this.operations = [proposal]
    this.signatures = []
    this.signer_private_keys = []
    return this
  }

  has_proposed_operation(): boolean {
    return this.operations.some(([, fields]) => 'proposed_ops' in fields)
  }

  /** Sets the fees and adds the signers. Then sends the transaction, or returns it unsigned if `broadcast` is false. */
  async process_transaction(
    cwallet: ChainWallet,
    signer_pubkeys?: readonly string[],
    broadcast = false,
  ): Promise<InclusionNotice | WireTransaction> {
    const { chain_id } = cwallet.wallet.wallet_object
    const current = chainNode()?.chain_id
    if (chain_id !== current) throw new Error(`Mismatched chain_id; expecting ${chain_id}, but got ${current}`)
    await this.set_required_fees()
    await addWalletSigners(this, cwallet, signer_pubkeys)
    return broadcast ? this.broadcast() : this.toObject()
  }

  #requireOpen(): void {
    if (this.tr_buffer) throw new Error('already finalized')
  }

  #finalBytes(): Uint8Array {
    if (!this.tr_buffer) throw new Error('not finalized')
    return this.tr_buffer
  }
}

const NO_HEAD = 'The node did not name its head block'

function isHead(object: ChainObject | null | undefined): object is DynamicGlobalProperties {
  return (
    typeof object?.['time'] === 'string' &&
    typeof object['head_block_number'] === 'number' &&
    typeof object['head_block_id'] === 'string'
  )
}
