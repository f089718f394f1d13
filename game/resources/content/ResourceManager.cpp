/*
 * Answers requests by name from the shelves `dictSprite` and `dictObject`, then from the cache
 * folder, then through the `Downloader`. Pictures and objects pass through `LoadBundle`, which
 * gathers all who want the same bundle in `loadingFiles` and orders it once; plain files go to the
 * downloader directly. What arrives is put on a shelf, misses included, and callers are answered
 * from there. Batches run a few chains of such loads behind one load window, which goes when the
 * last entry is done or the player gives up.
 */
#include "game/resources/content/ResourceManager.h"

#include "engine/assets/BuiltIn.h"
#include "engine/storage/Compression.h"
#include "game/data/ServerClock.h"
#include "game/resources/content/CacheFolder.h"
#include "game/resources/content/ContentUpdate.h"
#include "game/resources/content/Downloader.h"
#include "game/resources/content/LoadWindow.h"

namespace velumen {
namespace {

using AssetType = FileAssetList::AssetType;

// At most this many entries of one batch are on their way at a time.
constexpr int kChainsOfABatch = 3;

// The first hyphen counts: "a-b-3" lies in "a_spr", while "toy" is its own bundle.
std::string BundleOfSprite(const std::string& name) {
  const std::size_t hyphen = name.find('-');
  return hyphen == std::string::npos ? name : name.substr(0, hyphen) + "_spr";
}

// A damaged file is deleted from the cache folder, or every later request would find the same
// damage there instead of asking the server.
std::optional<Bundle> OpenBundle(const std::string& name, std::optional<Bytes> file) {
  if (!file) return std::nullopt;
  std::optional<Bundle> bundle = Bundle::Open(std::move(*file));
  if (!bundle) {
    log::Warning("the bundle '" + name + "' is damaged");
    CacheFolder::DeleteFile(name);
  }
  return bundle;
}

ResourceRef MakeResource(const Bundle::Asset& asset, const Bundle& bundle) {
  return std::make_shared<Resource>(Resource{asset, bundle});
}

// Wraps the sound in a bundle made in memory, so that callers get the same kind of `Resource` as
// from the server. The bundle holds just this one asset, which is why the first is the right one.
ResourceRef BuiltInSound(const std::string& name) {
  const std::optional<Bytes> file = Service<BuiltIn>().file(name);
  if (!file) return nullptr;
  const Bundle bundle = Bundle::Open(BundleWriter().Add(name, AssetKind::Sound, *file).Finish()).value();
  return MakeResource(bundle.Assets().front(), bundle);
}

std::vector<ResourceManager::Entry> AsEntries(const std::vector<std::string>& names,
                                              ResourceManager::FileType type) {
  std::vector<ResourceManager::Entry> entries;
  for (const std::string& name : names) entries.push_back({name, type});
  return entries;
}

// Bytes that cannot be unpacked become none, so callers treat damage like a missing file.
std::optional<Bytes> Unpacked(std::optional<Bytes> bytes, bool lzma) {
  if (!bytes || !lzma) return bytes;
  bytes = UnpackLzma(*bytes);
  if (!bytes) log::Warning("LZMA bytes Decompress Fail");
  return bytes;
}

// Without `lzma` the text is taken to be under DEFLATE. Missing, damaged and truly empty texts all
// come out as "".
std::string UnpackedText(const std::optional<Bytes>& bytes, bool lzma) {
  return bytes ? (lzma ? UnpackLzma(*bytes) : Inflate(*bytes)).value_or("") : "";
}

}  // namespace

void ResourceManager::Build() {
  // The service keeps this function, so it holds a `Ref` and not a bare `this`. It looks only at
  // what is loaded and starts no download.
  Service<Sprites>().loaded = [self = Ref<ResourceManager>(this)](std::string_view name) {
    return self ? self->dictSprite.GetSprite(std::string(name)) : nullptr;
  };
}

// `loadingFiles` is left alone: whoever waits for a download under way is still answered, and the
// result goes on the new shelves.
void ResourceManager::Initialize() {
  dictSprite = {};
  dictObject = {};
  Downloader::Instance()->ForgetMisses();
}

// ---- Bundles ----

void ResourceManager::LoadBundle(const std::string& name, Waiter waiter) {
  // An entry here means that the download is under way, so a later caller only joins the queue.
  if (loadingFiles.contains(name)) return loadingFiles[name].push_back(std::move(waiter));
  // A damaged copy gives none here and falls through to the download. `arrived` gets a pointer to
  // a local bundle, good only during the call.
  if (const std::optional<Bundle> cached = OpenBundle(name, CacheFolder::Read(name))) {
    return waiter.arrived(&*cached);
  }
  // Must come before `Download`, which can answer inside the call: `delivered` would otherwise
  // find no waiters to take out.
  loadingFiles[name].push_back(std::move(waiter));
  const auto delivered = [this, name](std::optional<Bytes> file) {
    const std::optional<Bundle> bundle = OpenBundle(name, std::move(file));
    // The waiters are taken out before the first is called, so a callback may ask for the same
    // bundle again without changing the list being walked.
    const auto waiters = loadingFiles.extract(name);
    for (const Waiter& each : waiters.mapped()) each.arrived(bundle ? &*bundle : nullptr);
  };
  const auto given_up = [this, name] {
    const auto waiters = loadingFiles.extract(name);
    for (const Waiter& each : waiters.mapped()) each.given_up();
  };
  Downloader::Instance()->Download(
      {.name = name, .delivered = {this, delivered}, .given_up = {this, given_up}});
}

void ResourceManager::LoadSprites(const std::string& name, bool permanent, Callback<> loaded,
                                  Callback<> given_up) {
  if (name.empty()) return loaded();
  // `Has` is also true for a name stored without a picture, so a vain request is not repeated
  // before the shelf forgets it.
  if (dictSprite.Has(name)) {
    if (permanent) dictSprite.MakePermanent(name);
    return loaded();
  }
  if (Service<BuiltIn>().has_picture(name)) return loaded();
  const std::string origin = BundleOfSprite(name);
  const auto arrived = [=, this](const Bundle* bundle) {
    // Of all who waited for one sheet, the first has put its pictures on the shelf for the others.
    if (bundle && (permanent || !dictSprite.Has(name))) {
      for (const Bundle::Asset& asset : bundle->Assets()) {
        // Other kinds of asset in the bundle are passed over: this shelf is for pictures.
        if (asset.kind != AssetKind::Picture) continue;
        dictSprite.Put(asset.name, MakeResource(asset, *bundle), origin, permanent);
      }
    }
    // Marks the name as asked for even if there is no such bundle or the bundle lacks the picture.
    // It follows the loop because a picture already stored under that name stays.
    dictSprite.Put(name, nullptr, origin, permanent);
    loaded();
  };
  LoadBundle(origin, {arrived, std::move(given_up)});
}

void ResourceManager::GetSprite(std::string name, Callback<Sprite> loaded, bool permanent) {
  // The wrapping callback belongs to the manager, so whether the caller still lives has to be
  // asked separately.
  LoadSprites(name, permanent, {this, [this, name, loaded] {
                                  if (loaded.OwnerLives()) loaded(GetSpriteDirect(name));
                                }});
}

void ResourceManager::GetSpriteFromSpriteAtlas(std::string name, Callback<> loaded, bool permanent) {
  LoadSprites(name, permanent, std::move(loaded));
}

Sprite ResourceManager::GetSpriteDirect(const std::string& name) {
  if (Sprite sprite = dictSprite.GetSprite(name)) return sprite;
  return Service<BuiltIn>().has_picture(name) ? Service<Sprites>().Find(name) : Sprite();
}

bool ResourceManager::CheckSpriteIsLoad(const std::string& name) const {
  return dictSprite.Has(name) || Service<BuiltIn>().has_picture(name);
}

void ResourceManager::LoadObjects(const std::string& name, bool permanent, Callback<ResourceRef> loaded,
                                  Callback<> given_up) {
  if (name.empty()) return loaded(nullptr);
  if (!dictObject.Has(name)) {
    // A built-in sound goes on the shelf first and is then handed out by the lines below like
    // anything loaded before.
    if (ResourceRef own = BuiltInSound(name)) dictObject.Put(name, std::move(own), name, permanent);
  }
  if (dictObject.Has(name)) {
    if (permanent) dictObject.MakePermanent(name);
    return loaded(dictObject.Get(name));
  }
  const auto arrived = [=, this](const Bundle* bundle) {
    // The null comes first and stands if there is no bundle or it is empty; otherwise the real
    // asset takes its place below.
    dictObject.Put(name, nullptr, name, permanent);
    if (bundle && !bundle->Assets().empty()) {
      for (const Bundle::Asset& asset : bundle->Assets()) {
        dictObject.Put(asset.name, MakeResource(asset, *bundle), name, permanent);
      }
      // The bundle's own name leads to its first asset: "doll" with "body" and "hat" gives "body".
      dictObject.Put(name, dictObject.Get(bundle->Assets().front().name), name, permanent);
    }
    loaded(dictObject.Get(name));
  };
  LoadBundle(name, {arrived, std::move(given_up)});
}

void ResourceManager::GetObject(std::string name, Callback<ResourceRef> loaded, bool permanent) {
  LoadObjects(name, permanent, std::move(loaded));
}

// ---- Batches ----

/// Held by the callbacks of its chains; the load window goes with the last of them.
struct ResourceManager::Batch {
  std::vector<Entry> entries;
  Callback<> loaded;
  bool permanent;
  // Entries handed to `Load`, against those in `done` that have called back. The batch is over
  // when `done` reaches the number of entries.
  std::size_t next = 0;
  std::size_t done = 0;
  std::optional<LoadWindow> window{std::in_place};  // none once it is over or given up
};

void ResourceManager::LoadSpritesbyList(const std::vector<std::string>& names, Callback<> loaded,
                                        bool permanent) {
  LoadMultipleByList(AsEntries(names, FileType::Sprite), std::move(loaded), permanent);
}

void ResourceManager::LoadObjectbyList(const std::vector<std::string>& names, Callback<> loaded,
                                       bool permanent) {
  LoadMultipleByList(AsEntries(names, FileType::Object), std::move(loaded), permanent);
}

void ResourceManager::LoadMultipleByList(std::vector<Entry> entries, Callback<> loaded, bool permanent) {
  // Returns before a `Batch` exists, so an empty list never brings up the load window.
  if (entries.empty()) return loaded();
  const auto batch = std::make_shared<Batch>(std::move(entries), std::move(loaded), permanent);
  // If everything is on the device, the first chain finishes the batch, and the others find the
  // window gone and return.
  for (int i = 0; i < kChainsOfABatch; ++i) RunChain(batch);
}

void ResourceManager::RunChain(const std::shared_ptr<Batch>& batch) {
  // What is on the device calls back inside `Load`: go round, or a long list would fill the stack.
  while (batch->window && batch->next < batch->entries.size()) {
    // Whichever comes first finds true and sets false. If the callback is first, the loop goes
    // round; if `Load` returns first, the chain leaves and the callback starts it again later. It
    // is shared because the callback can outlive this call.
    const auto first_to_come = std::make_shared<bool>(true);  // the callback, or the return of `Load`
    const auto loaded = [=, this] {
      // Another chain may have been given up meanwhile; late answers then count for nothing.
      if (!batch->window) return;
      // Counted before the chain goes on, so the end is seen below. The third answer of four sets
      // the bar to 0.75.
      batch->window->SetLoadBarValue(static_cast<float>(++batch->done) / batch->entries.size());
      if (!std::exchange(*first_to_come, false)) RunChain(batch);
    };
    Load(batch->entries[batch->next++], batch->permanent, {this, loaded},
         {this, [batch] { batch->window.reset(); }});
    if (std::exchange(*first_to_come, false)) return;
  }
  // Chains that find nothing left to start leave here while others are still waiting. With seven
  // entries, those that resume at five and six done return, and the one at seven ends the batch.
  if (!batch->window || batch->done < batch->entries.size()) return;
  // Before the callback, so that the caller finds this batch's window gone and no other chain can
  // end the batch again.
  batch->window.reset();
  batch->loaded();
}

// A miss calls `loaded` too, so a batch is not held up by a file that the server lacks.
void ResourceManager::Load(const Entry& entry, bool permanent, Callback<> loaded, Callback<> given_up) {
  if (entry.type == FileType::Sprite) return LoadSprites(entry.name, permanent, loaded, given_up);
  if (entry.type == FileType::Object) return LoadObjects(entry.name, permanent, {this, loaded}, given_up);
  // A file already in the cache folder is done, since nobody gets its bytes from here.
  if (entry.name.empty() || CheckFile(entry.name)) return loaded();
  Downloader::Instance()->Download(
      {.name = entry.name, .type = AssetType::Script, .delivered = {this, loaded}, .given_up = given_up});
}

// ---- Unloading ----

void ResourceManager::UnloadResource(const std::string& name) {
  dictSprite.Forget(name);
  dictObject.Forget(name);
}

void ResourceManager::UnloadResource(const std::vector<std::string>& names) {
  for (const std::string& name : names) UnloadResource(name);
}

void ResourceManager::UnloadSceneResources() {
  dictSprite.ForgetSceneResources();
  dictObject.ForgetSceneResources();
  // Fired last, so that listeners find the scene's things already gone from both shelves.
  OnSceneResourcesUnloaded.Fire();
}

// ---- Plain files ----

std::optional<Bytes> ResourceManager::GetBytesDirect(std::string_view name, bool lzma) {
  return Unpacked(CacheFolder::Read(name), lzma);
}

void ResourceManager::GetBytes(std::string name, BytesCallback loaded, FileOptions options) {
  if (!options.force) {
    // A cached copy that fails to unpack counts as absent and is fetched again.
    if (std::optional<Bytes> cached = GetBytesDirect(name, options.lzma)) return loaded(std::move(cached));
  }
  // Unpacks on the way to the caller only: the cache folder keeps the packed bytes, as
  // `GetBytesDirect` expects them.
  const auto delivered = [loaded, lzma = options.lzma](std::optional<Bytes> bytes) {
    loaded(Unpacked(std::move(bytes), lzma));
  };
  Downloader::Instance()->Download({.name = std::move(name),
                                    .type = options.table ? AssetType::Table : Downloader::kPlainFile,
                                    .save = options.save,
                                    .delivered = {this, delivered},
                                    .given_up = std::move(options.given_up)});
}

void ResourceManager::GetScript(std::string name, BytesCallback loaded, bool save, bool force) {
  if (!force) {
    if (std::optional<Bytes> cached = GetBytesDirect(name)) return loaded(std::move(cached));
  }
  Downloader::Instance()->Download(
      {.name = std::move(name), .type = AssetType::Script, .save = save, .delivered = std::move(loaded)});
}

void ResourceManager::GetText(std::string name, Callback<std::string> loaded, FileOptions options) {
  const bool lzma = options.lzma;
  // An empty result, whether from a missing, damaged or empty copy, leads on to the server.
  const std::string cached = options.force ? "" : UnpackedText(GetBytesDirect(name), lzma);
  if (!cached.empty()) return loaded(cached);
  // `lzma` is left out of these options on purpose: `GetBytes` must hand over the packed bytes,
  // because `UnpackedText` unpacks them. `force` skips a second look at the cache.
  GetBytes(std::move(name), {this, [=](std::optional<Bytes> bytes) { loaded(UnpackedText(bytes, lzma)); }},
           {.save = options.save, .force = true, .table = true, .given_up = std::move(options.given_up)});
}

bool ResourceManager::CheckFile(std::string_view name) { return CacheFolder::CheckFile(name); }

bool ResourceManager::DeleteFile(std::string_view name) { return CacheFolder::DeleteFile(name); }

// ---- The asset list ----

Running ResourceManager::InitFileList() { return ContentUpdate::Instance()->InitFileList(); }

void ResourceManager::LoadFileList(Callback<float> listed) {
  ContentUpdate::Instance()->LoadFileList(std::move(listed));
}

bool ResourceManager::CheckNextReservationDate() {
  // The very moment of the date already counts as due.
  return DataManager::GetAcutalServerTime() >= ContentUpdate::Instance()->GetNextReservationDate();
}

}  // namespace velumen
