/*
 * Fills the small cells of the exploring screens: a party member, the beast and the expected
 * rewards. A member cell is either set, with a positive row id and a face, or cleared, with -1 and
 * the vacant mark; its long press relies on that state. The other two cells keep no state and
 * simply show what they are given.
 */
#include "game/rovora/explore/ExploreCells.h"

#include "engine/base/Log.h"
#include "engine/draw/Image.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/data/SharedWindows.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/minichara/cells/MiniIcon.h"
#include "game/resources/content/ShowPicture.h"
#include "game/rovora/beast/EventBeast.h"
#include "game/ui/dialogs/QxWindow.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {
namespace {

const Registered<PartyMiniCharacterView> member;
const Registered<ExploreBeastView> beast_member;
const Registered<ExploreRewardsView> rewards_row;

}  // namespace

// Only -1 counts as an empty place here; any other id is looked up among the player's own mini
// characters and then checked in RivalInit.
void PartyMiniCharacterView::Init(int id) {
  id == -1 ? Clear() : RivalInit(*DataManager::my_mini().GetCardInfo(id));
}

void PartyMiniCharacterView::RivalInit(const MiniCopy& mini) {
  // A row id of 0 or less is logged and shown as vacant, so that a set cell holds a positive id
  // and IsCharaSet can go by -1 alone.
  if (mini.row_id <= 0) {
    log::Warning(Format("Server bug , chara row id {0}", mini.row_id));
    return Clear();
  }
  row_id = mini.row_id;
  chara_icon->Node().SetActive(true);
  ShowMiniPicture(chara_icon, mini.card_id);
  ShowCountryMark(kuni_img, DataManager::mission_character_table().GetInfo(mini.card_id).kuni);
  tap_obj->SetActive(false);
}

void PartyMiniCharacterView::Clear() {
  row_id = -1;
  chara_icon->Node().SetActive(false);
  kuni_img->Node().SetActive(false);
  tap_obj->SetActive(true);
}

void PartyMiniCharacterView::LongClick() {
  // A vacant cell has no character whose details could be shown. For a set one, the details window
  // gets the enclosing window's node as parent, so the cell has to sit somewhere below a QxWindow.
  if (!IsCharaSet()) return;
  DataManager::shared_windows().ShowMiniShousai.Fire(
      {.row_id = row_id, .parent = &Node().FindAbove<QxWindow>()->Node()});
}

void ExploreBeastView::Show(bool comes_along) {
  Node().SetActive(comes_along);
  // Once hidden, the cell needs no face or name; they are filled in the next time the beast comes
  // along.
  if (!comes_along) return;
  ShowBeastFace(_beastIcon, EventBeast().beast_Id);
  _beastName->SetText(EventBeast().name);
}

void ExploreRewardsView::Show(const ExploreRewards& rewards) {
  _rewardItemIcon->Show({RewardType::item, ToInt(TowerKey()), rewards.keys});
  _rewardRankExpText->SetText(Format("{0:#,0}", rewards.rank_exp));
  _sympathyExpText->SetText(Format("{0:#,0}", rewards.sympathy_exp));
  // Slots without the beast yield 0 sympathy, and then the whole block disappears instead of
  // showing a zero.
  _sympathyExp->SetActive(rewards.sympathy_exp > 0);
}

}  // namespace velumen
