/*
 * Keeps the player's ids and names in the preferences, so they outlast a restart, and makes new
 * device ids. The getters read the store at each call; no copy is held here.
 */
#include "game/core/start/Identity.h"

#include <algorithm>
#include <ctime>
#include <stdexcept>

#include "engine/storage/Crypto.h"
#include "game/core/preferences/Preferences.h"

namespace velumen::Util {
namespace {

constexpr std::string_view DIDPossibleChar = "0123456789abcdefghijklmnopqrstuvwxyz";
constexpr std::string_view kNobodyYet = "newuser";

}  // namespace

std::string Uid() { return LoadString(PPKeys::UID); }

// Letters are compared as unsigned, so UTF-8 bytes from 0x80 up do not pass for control
// characters.
void SetUid(std::string_view uid) {
  // It goes into a header of every request.
  if (std::ranges::any_of(uid, [](unsigned char letter) { return letter < ' ' || letter == 0x7F; }))
    throw std::invalid_argument("a user id with a control character");
  if (!uid.empty()) SaveString(PPKeys::UID, uid);
}

void AdoptAccount(std::string_view uid) {
  // Has to come before SetUid, which ignores an empty id silently; the account would then be
  // marked as created without one.
  if (uid.empty()) throw std::invalid_argument("an account without a user id");
  SetUid(uid);
  SaveString(PPKeys::USER_CREATE, "success");
}

std::string Did() { return LoadString(PPKeys::DID); }
void SetDid(std::string_view did) { SaveString(PPKeys::DID, did); }

std::string DIDGenerate() {
  timespec now;
  timespec_get(&now, TIME_UTC);
  tm local;
  localtime_r(&now.tv_sec, &local);
  const int millisecond = static_cast<int>(now.tv_nsec / 1'000'000);

  std::string did;
  // Parts are joined without padding, so the length varies: day 5 adds one digit, day 15 two.
  for (const int part :
       {local.tm_mday, SecretNumber(0, 10), local.tm_sec, local.tm_year + 1900, SecretNumber(0, 10),
        local.tm_hour, local.tm_mon + 1, SecretNumber(10, 100), local.tm_min, millisecond}) {
    did += std::to_string(part);
  }
  // Each round turns seven digits into 14 characters, 28 in all.
  for (int i = 0; i < 2; ++i) did += GenerateRandomString(std::to_string(SecretNumber(1'000'000, 9'999'999)));
  return did;
}

std::string GenerateRandomString(std::string_view digits) {
  std::string mixed;
  // "42" may become "k4z2": the digits keep their order at every second place.
  for (const char digit : digits) mixed += {DIDPossibleChar[SecretNumber(0, DIDPossibleChar.size())], digit};
  return mixed;
}

std::string FriendId() { return LoadString(PPKeys::FriendId, kNobodyYet); }
void SetFriendId(std::string_view friend_id) { SaveString(PPKeys::FriendId, friend_id); }
std::string NickName() { return LoadString(PPKeys::NickName, kNobodyYet); }
void SetNickName(std::string_view nickname) { SaveString(PPKeys::NickName, nickname); }

}  // namespace velumen::Util
