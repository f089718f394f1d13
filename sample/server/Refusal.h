#pragma once

namespace velumen::sample {

/// A feature names a status of its own as `Status{10015}`.
enum class Status {
  BadRequest = 10001,
  UnknownDevice = 10007,
  /// The player is told that the offer has just ended, and home is loaded anew.
  OfferOver = 10024,
  NewContent = 90002,
  AccountDeleted = 90006,
};

/// A rule throws this to refuse; a body that lacks what the rule reads is refused, too. The player's record
/// is then as it was before.
struct Refusal {
  Status status = Status::BadRequest;
};

inline void RefuseUnless(bool is_allowed, Status status = Status::BadRequest) {
  if (!is_allowed) throw Refusal{status};
}

}  // namespace velumen::sample
