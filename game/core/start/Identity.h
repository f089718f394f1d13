#pragma once

#include <string>
#include <string_view>

/// Who the player is to the server. The user id is the server's choice and the device id ours; together they
/// are the whole login, so the device id never goes into a log or onto the screen.
namespace velumen::Util {

/// Empty before sign-up.
std::string Uid();
/// An empty one changes nothing.
void SetUid(std::string_view uid);
/// This device has that account from now on. Throws if the server has named none.
void AdoptAccount(std::string_view uid);

std::string Did();
void SetDid(std::string_view did);
/// A new device id, for a sign-up or for taking over an account. It is not stored.
std::string DIDGenerate();
/// Puts a random letter or digit before each character.
std::string GenerateRandomString(std::string_view digits);

/// Kept for the support page, which must work when nobody can log in. "newuser" until they are known.
std::string FriendId();
void SetFriendId(std::string_view friend_id);
std::string NickName();
void SetNickName(std::string_view nickname);

}  // namespace velumen::Util
