import { array, extension, fixed_array, map, optional, set, static_variant } from './containers'
import { address, object_id_type, protocol_id_type, public_key, vote_id } from './identifiers'
import { bool, bytes, int64, nothing, string, time_point_sec, uint8, uint16, uint32, uint64, varint32 } from './scalars'

/** All field types. */
export const types = {
  uint8,
  uint16,
  uint32,
  varint32,
  int64,
  uint64,
  string,
  bytes,
  bool,
  void: nothing,
  time_point_sec,
  array,
  set,
  fixed_array,
  optional,
  static_variant,
  map,
  extension,
  protocol_id_type,
  object_id_type,
  vote_id,
  public_key,
  address,
}
