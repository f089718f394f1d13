#pragma once

#include <functional>
#include <string>

#include "engine/values/Json.h"

namespace velumen::sample {

/// All that the server keeps of one player. A view: the record lies in `Accounts`.
class Account {
 public:
  Account(Json& record, DateTime now) : record(record), now(now) {}

  std::string Uid() const { return record.Get<std::string>("uid"); }

  /// The player's home answer as it stands. It begins as a sample file, at the moment it is first needed.
  Json& Home() const;
  /// Its "user": items, cards, parties and so on.
  Json& User() const { return Home()["user"]; }
  /// The sample file that `Home` began as, as it reads today.
  Json FreshHome() const;

  /// A feature's own object, for what no home answer shows. Empty at first, and saved with the account.
  Json& Kept(std::string_view feature) const;
  /// True the first time that it is asked for this key, for what is given once: "receipt 4711".
  bool FirstTime(std::string_view key) const;

  /// Secrets ("device", "password") are kept only as salted hashes.
  void SetSecret(std::string_view name, std::string_view secret) const;
  bool HasSecret(std::string_view name, std::string_view secret) const;

  /// Setting a new key here, as the first `Kept` does, moves what `Home` gave before; `User` stays in place.
  Json& record;

 private:
  DateTime now;
};

/// The accounts of one server. The sample account is always among them.
class Accounts {
 public:
  static constexpr const char* kSampleUid = "318204771";
  /// With its user id as the transfer id, this brings the sample account to whoever wants to see a full game.
  static constexpr const char* kSamplePassword = "velumen27";

  /// Reads the file, if one is named. One that is damaged is set aside as "….damaged".
  explicit Accounts(std::string file);

  /// A record that begins as the answer file "home-new".
  Json& Add();
  /// Null if none fits. Records stay in place until the next `Add`.
  Json* Find(const std::function<bool(Json& record)>& fits);
  Json* FindByUid(std::string_view uid);

  /// All that is known, to be put back if a request fails half-way.
  const Json& All() const { return records; }
  void PutBack(Json all) { records = std::move(all); }

  /// Gives whether the file could be written. The disk may be full.
  [[nodiscard]] bool Save() const;

 private:
  const std::string file;
  Json records;
};

}  // namespace velumen::sample
