#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/objects/SingletonComponent.h"
#include "engine/time/Routine.h"
#include "game/resources/content/Shelf.h"

namespace velumen {

/// Gives every picture, sound, figure, script and table by its name: from memory, else from the cache folder,
/// else from the content server. To show a picture, `ShowPicture` is shorter.
///
/// Callbacks come inside the call if the thing is on the device, else frames later; rely on neither. They get
/// none if the server has no such file. If the player gives a download up they do not come at all: the title
/// is loaded then. What is not loaded `permanent` is forgotten at the next scene change.
class ResourceManager : public ManagerComponent<ResourceManager> {
 public:
  /// `Script` is any plain file, also a film: it is only brought into the cache folder.
  enum class FileType { Object, Sprite, Script };
  struct Entry {
    std::string name;
    FileType type;
  };
  using BytesCallback = Callback<std::optional<Bytes>>;

  void Build() override;
  /// Forgets all that is loaded, and what the server did not have.
  void Initialize();

  // ---- Pictures. "item_icon-5" lies in the sheet "item_icon_spr"; any other name is that of its bundle.
  // ----

  /// All pictures of the bundle are loaded with it. A built-in picture comes at once.
  void GetSprite(std::string name, Callback<Sprite> loaded, bool permanent = false);
  void GetSpriteFromSpriteAtlas(std::string name, Callback<> loaded, bool permanent = false);
  /// Only what is loaded or built in.
  Sprite GetSpriteDirect(const std::string& name);
  /// Also true for a name that was asked for in vain.
  bool CheckSpriteIsLoad(const std::string& name) const;

  // ---- Everything else that comes in bundles ----

  /// The asset of that name, else the first of the bundle of that name; the others are then there for
  /// `GetObjectDirect`. The program's own sounds come before the server's.
  void GetObject(std::string name, Callback<ResourceRef> loaded, bool permanent = false);
  ResourceRef GetObjectDirect(const std::string& name) const { return dictObject.Get(name); }
  bool CheckObjectIsLoad(const std::string& name) const { return dictObject.Has(name); }

  // ---- Many at a time, behind the load window ----

  void LoadSpritesbyList(const std::vector<std::string>& names, Callback<> loaded, bool permanent = false);
  void LoadObjectbyList(const std::vector<std::string>& names, Callback<> loaded, bool permanent = false);
  void LoadMultipleByList(std::vector<Entry> entries, Callback<> loaded, bool permanent = false);

  /// Takes nothing from those who still show or play it.
  void UnloadResource(const std::string& name);
  void UnloadResource(const std::vector<std::string>& names);
  void UnloadSceneResources();
  /// For those who keep pools of their own, such as the textures of figures.
  Event<> OnSceneResourcesUnloaded;

  // ---- Plain files ----

  struct FileOptions {
    bool save = true;     ///< keep it in the cache folder
    bool force = false;   ///< ask the server even if it is there
    bool lzma = false;    ///< it is packed with LZMA: give it unpacked
    bool table = false;   ///< from the server's folder of tables
    Callback<> given_up;  ///< comes in place of `loaded` if the player gives the download up
  };
  void GetBytes(std::string name, BytesCallback loaded, FileOptions options);
  void GetScript(std::string name, BytesCallback loaded, bool save = true, bool force = false);
  /// A table that is text under DEFLATE, or under LZMA. Empty if there is none.
  void GetText(std::string name, Callback<std::string> loaded, FileOptions options);
  static std::optional<Bytes> GetBytesDirect(std::string_view name, bool lzma = false);
  /// In the cache folder. CacheFolder.h has the rest.
  static bool CheckFile(std::string_view name);
  static bool DeleteFile(std::string_view name);

  // ---- The asset list, as requests need it. ContentUpdate.h has the rest. ----

  /// Sees to it that the list is known. `co_await` gives false if that failed; a dialog has said so then.
  Running InitFileList();
  /// Fetches the list anew; `listed` hears how many MB there are to download.
  void LoadFileList(Callback<float> listed);
  /// Whether a timed release is due, so that the player has to download before going on.
  bool CheckNextReservationDate();

 private:
  struct Batch;
  /// Null: there is no such bundle.
  using Arrival = std::function<void(const Bundle* bundle)>;
  struct Waiter {
    Arrival arrived;
    Callback<> given_up;
  };

  void LoadSprites(const std::string& name, bool permanent, Callback<> loaded, Callback<> given_up = {});
  void LoadObjects(const std::string& name, bool permanent, Callback<ResourceRef> loaded,
                   Callback<> given_up = {});
  void LoadBundle(const std::string& name, Waiter waiter);
  void RunChain(const std::shared_ptr<Batch>& batch);
  void Load(const Entry& entry, bool permanent, Callback<> loaded, Callback<> given_up);

  Shelf dictSprite;
  Shelf dictObject;
  std::map<std::string, std::vector<Waiter>> loadingFiles;  // the bundles that are being downloaded
};

}  // namespace velumen
