#pragma once

#include "engine/values/Json.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/minichara/data/PartyMiniCharaDataManager.h"
#include "game/testing/GameFixture.h"
#include "game/testing/Probes.h"
#include "game/workbench/MakeDue.h"

namespace velumen {

/// The sample account before a fresh screen of mini characters, with no tutorial due. In its first party 30
/// leads, and 24, 28 and 22 fly; 1 is locked; 4, 6, 8, 9, 11, 13, 15 and 25 are free to leave.
class MiniFixture : public GameFixture {
 protected:
  MiniFixture();

  /// Taps each, and plays until what it opens stands.
  void Tap(std::initializer_list<std::string_view> names);
  void Hold(std::string_view name);
  static MiniCopy& Mini(int row_id) { return *DataManager::my_mini().GetCardInfo(row_id); }

  template <class View, class... Arguments>
  Ref<View> OpenList(Arguments... arguments) {
    const Ref<View> view = Instantiate<View>(scene);
    view->Init(arguments..., {this, [this] { ++closed; }});
    view->Open();
    Play(0.5);
    return view;
  }

  int closed = 0;
};

}  // namespace velumen
