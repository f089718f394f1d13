#pragma once

#include <list>
#include <memory>
#include <optional>
#include <set>
#include <string>

#include "engine/objects/SingletonComponent.h"
#include "game/resources/content/FileAssetList.h"

namespace velumen {

struct HttpAnswer;

/// Fetches single files from the content server into the cache folder. It tries again when the line stalls,
/// asks the player when that does not help, and takes a timed release in place of the plain file when one is
/// due. Screens ask the `ResourceManager`, which asks here.
class Downloader : public ManagerComponent<Downloader> {
 public:
  struct Order {
    std::string name;
    /// Picks the server's folder. A bundle is unpacked before it is saved and delivered.
    FileAssetList::AssetType type = FileAssetList::AssetType::AssetBundle;
    bool save = true;
    /// One of many that the player is waiting for: errors and damaged answers are tried again without asking,
    /// and it is not delivered before it is on the disk.
    bool persistent = false;
    /// None: the server has no such file, or nothing usable under that name.
    Callback<std::optional<Bytes>> delivered;
    /// In place of `delivered`: the player did not want to try again.
    Callback<> given_up;
    Callback<float> progress;
  };
  /// Any type that is none of the three with a meaning.
  static constexpr FileAssetList::AssetType kPlainFile{3};

  void Download(Order order);

  /// Ends all downloads that stand at a dialog: the player is sent to the title.
  void GiveUpWaiting();
  /// The server is asked again for what it did not have.
  void ForgetMisses() { missing.clear(); }

  void OnFrame() override;

 private:
  struct Fetch;
  struct Unpacked;
  using FetchRef = std::shared_ptr<Fetch>;

  void Request(const FetchRef& fetch);
  void Answered(const FetchRef& fetch, HttpAnswer answer);
  void Keep(const FetchRef& fetch, Bytes body);
  void Kept(const FetchRef& fetch, Unpacked unpacked);
  void Stalled(const FetchRef& fetch);
  /// False if it has had all its tries.
  bool RetryAfterPause(const FetchRef& fetch);
  int CountFailure(Fetch& fetch) const;
  void AskPlayer(const FetchRef& fetch, const char* error_code, const char* text_key);
  void Deliver(const FetchRef& fetch, std::optional<Bytes> bytes);

  std::list<FetchRef> fetches;
  std::set<std::string> missing;  // by address
  int arrivals = 0;
};

}  // namespace velumen
