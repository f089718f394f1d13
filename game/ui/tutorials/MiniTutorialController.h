#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/objects/SingletonComponent.h"
#include "game/data/Ids.h"
#include "game/resources/characters/MiniKyaraAnimation.h"
#include "game/ui/tutorials/TutorialGuide.h"
#include "game/ui/tutorials/TutorialOverlay.h"

namespace velumen {

class TutorialBubble;

/// The guided tutorial: a mini character walks to its place and says a line (serifu). There is one at a time;
/// `Instance` is the running one, and it destroys itself at the end.
///
///     DataManager::InitTutorialController(
///         MissionCharaId{24},
///         {{.serifu = Localized("SHOP_HELLO"), .mini_pos = {-140, 0}},
///          {.arrow_pos = {0, -400}, .highlight_images = {buy}, .restrict_tap_highlight = true}},
///         screen);
class MiniTutorialController : public SingletonComponent<MiniTutorialController, TutorialOverlay> {
 public:
  /// One step. Positions count from the middle of the parent; (0, 0) means none.
  struct Info {
    std::string serifu;
    bool show_curtain = true;
    /// With `show_curtain` off: a lighter curtain comes at the end of the set-up.
    bool show_curtain_late = false;
    MiniKyaraAnimation animation = MiniKyaraAnimation::none;
    /// Where the guide walks to, by its feet.
    Vec2 mini_pos;
    Vec2 arrow_pos;
    /// Without `arrow_pos`: the arrow glides between these two.
    std::pair<Vec2, Vec2> arrow_pos_move;
    PosRef arrow_pos_ref = PosRef::up;
    /// The step only shows the arrow; the feature places it with `SetArrowAfter`.
    bool arrow_setpos_after = false;
    /// The bubble stands above (`up`) or below (`down`) the guide; else where the last one stood.
    PosRef serifu_pos_ref = PosRef::none;
    Controls highlight_images;
    /// Lifted controls stay lifted until a step returns them.
    Controls return_images;
    bool return_all_images = false;
    /// Only the lifted controls take taps; the feature calls `SkipToNextPass`.
    bool restrict_tap_highlight = false;
    bool end_auto_next_pass = false;
    bool leave_last_serifu = false;
    Callback<> click_callback;            ///< when the controls are lifted
    Callback<> mini_chara_move_callback;  ///< when the guide has arrived
    Callback<> pass_start_callback;       ///< before anything else
    Callback<> close_callback;            ///< if the tutorial closes during or right after this step
    Callback<> destroy_callback;          ///< the same, once the guide has left
  };

  /// Loads the guide and begins.
  void Init(MissionCharaId chara_id, std::vector<Info> steps);
  void AddInfo(const std::vector<Info>& steps);
  /// These come when the list has run out, so behind all that `AddInfo` adds until then.
  void AddFinalInfo(const std::vector<Info>& steps);

  /// The guide runs off the screen.
  void CloseWin() override;

  void SetLayerName(Layer layer);
  void SetArrowAfter(Vec2 pos, PosRef direction);

 private:
  bool HasPass() override;
  Task Pass() override;
  void Finish() override;
  Task WalkTo(Vec2 place);
  void Say(const Info& step);
  void ShowArrow(const Info& step);

  Link<TutorialBubble> bubble{this, "bubble"};
  TutorialGuide kyara;
  std::vector<Info> info, final_info;
  Callback<> close_callback, destroy_callback;
  PosRef last_serifu_pos = PosRef::up;
};

namespace DataManager {
/// Closes the one that is running first.
void InitTutorialController(MissionCharaId guide, std::vector<MiniTutorialController::Info> steps,
                            const Ref<Object>& parent);
/// `Instance` is none at once, while the guide still runs off.
void DestroyTutorialController();
}  // namespace DataManager

}  // namespace velumen
