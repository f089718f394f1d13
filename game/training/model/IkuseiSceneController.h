#pragma once

#include <string>

#include "engine/objects/SingletonComponent.h"
#include "engine/templates/Link.h"
#include "game/data/CharaId.h"
#include "game/training/model/IkuseiPresenter.h"

namespace velumen::Ikusei {

/// For the root of the scene "Ikusei". It starts the presenter of the open run's place. The routines of the
/// run are started on it, so that they end with the scene.
class IkuseiSceneController : public SingletonComponent<IkuseiSceneController> {
 public:
  void OnStart() override;

  static SpecialCommandId GetSpecialCommandId();
  /// The run stands on the screen. Up to now any exception that was logged has ended it, with a window.
  void ClearLogMessageReceived() { is_starting = false; }

  /// The name of a picture; empty if there is none.
  std::string GetFaceIcon(CharaId charaId, bool hasCold, bool isAdult) const;
  Ref<Object> GetCanvasTransform() const { return canvas; }
  static void SetAllowMSAA(bool isAllow);

  void ChangeStillScreen(bool isStill);
  void OnClickStillOffButton();
  void OnClickStillOnButton();

 private:
  void ShowDataReadFailureWindow(const LogEntry& entry);
  void GiveUpRun();

  Link<Object> canvas{this, "canvas"};
  /// By character, from 1.
  PictureList faceIcons{this, "faceIcons"};
  PictureList coldFaceIcons{this, "coldFaceIcons"};
  /// Of the two who have a grown-up form, each well and then with a cold.
  PictureList adultFaceIcon{this, "adultFaceIcon"};

  PresenterPointer presenter;
  bool is_starting = true;
  bool has_failed = false;
};

/// `index`: its place among its siblings; -1 leaves it the last.
template <class T>
Ref<T> InstantiateChildObject(const Template& prefab, const Ref<Object>& parent, int index = -1) {
  if (!prefab) throw std::invalid_argument("there is no template for a " + TypeName(typeid(T)));
  const Ref<T> made = prefab.Make<T>(parent);
  Object& object = made->Node();
  if (index != -1) object.SetSiblingIndex(index);
  return made;
}

}  // namespace velumen::Ikusei
