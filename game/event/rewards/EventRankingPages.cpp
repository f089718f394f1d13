/*
 * Fills the ranking page and the page of ranking prizes, together with the rows of their lists.
 * InitEventRanking writes the player's own line, stores the source of players, the player's id and
 * the page, and calls LoadPage, which relies on all three. LoadPage sorts what the source returns,
 * remembers the player's row for the jump button and hands the entries to the list, whose rows
 * draw themselves in Show. The prize page has no source and simply lists the prizes it is given.
 */
#include "game/event/rewards/EventRankingPages.h"

#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/core/words/ResourceNames.h"
#include "game/core/words/Texts.h"
#include "game/data/SageCrownColor.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/cards/MyMiniParties.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/event/pieces/EventPieces.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/ui/items/RewardCells.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

constexpr int kCrowns = 3;

// Places 1 to 3 have a crown, so place 2 takes the sprite "crown_2". Others, including the 0 of an
// entry without a place, hide the image, which also matters when a row had a crown before.
void SetCrown(const Ref<Image>& crownImg, int ranking) {
  const bool has_crown = ranking >= 1 && ranking <= kCrowns;
  crownImg->Node().SetActive(has_crown);
  if (has_crown) crownImg->SetSprite(Util::Named("crown_", ranking));
}

std::string PlaceText(int ranking) { return Localized("HOME_GAME_EVENT_RANKING", ranking); }

void SetTextWithEllipsis(Label& label, const std::string& text) {
  label.SetText(text);
  // The label is measured with the text it holds, so each shorter text must be set before the next
  // comparison. The loop ends when the text fits or when nothing but the dots is left.
  for (std::string cut = text; !cut.empty() && label.PreferredWidth() > label.Node().place.Size().x;) {
    while ((cut.back() & 0xC0) == 0x80 && cut.size() > 1) cut.pop_back();  // the rest of a character
    cut.pop_back();
    label.SetText(cut + "...");
  }
}

}  // namespace

// A row of the ranking list, drawn from one entry; only the comment is shortened to fit its label.
class EventRankingUserInfoController : public Component {
 public:
  void Show(const EventRankingEntry& entry) {
    ShowPicture(icon, Util::Named(Util::mission_chara_icon, entry.chara_id));
    ShowPicture(title, Util::Named(Util::shougou_icon, entry.shougo_id), PictureSize::Native);
    username->SetText(entry.username);
    rankText->SetText(Localized("HOME_GAME_EVENT_USER_INFO_RANK", entry.mission_chara_rank));
    rankImage->SetColor(SageCrownColor(entry.mission_chara_rank));
    rankingText->SetText(PlaceText(entry.pos));
    SetCrown(crown, entry.pos);
    pointText->SetText(Util::Get3DigitSring(entry.point));
    SetTextWithEllipsis(*comment, entry.comment);
  }

 private:
  Link<Image> icon{this, "icon"}, title{this, "wornTitle"}, rankImage{this, "rankImage"},
      crown{this, "crown"};
  Link<Label> username{this, "username"}, rankText{this, "rankText"}, rankingText{this, "rankingText"};
  Link<Label> pointText{this, "pointText"}, comment{this, "comment"};
};

class EventRankingRewardInfoController : public Component {
 public:
  void Show(const EventRankingRewardController::Prize& prize) {
    const bool is_crowned = prize.rank >= 1 && prize.rank <= kCrowns;
    // The number is filled in two steps. Localized puts a styled {0} where the place belongs, and
    // Format then replaces that {0} with the rank, so 2 is written at size 34 and 12 at size 28.
    const std::string pattern = Localized("HOME_GAME_EVENT_RANKING",
                                          is_crowned ? "  <size=34>{0}</size>  " : " <size=28>{0}</size> ");
    rankText->SetText(Format(pattern, prize.rank));
    rankBg->SetSprite(is_crowned ? "plate_small_title" : "plate_small_quiet");
    SetCrown(crown, prize.rank);
    pointText->SetText(Util::Get3DigitSring(prize.point));
    DestroyChildrenOf(itemParent);
    const RewardGroup group = DataManager::reward_group_table().GetInfo(prize.reward);
    for (const RewardInfo& reward : group.info) {
      const Ref<Object> slot = namedItem.Make(itemParent);
      slot->FindBelow<Label>()->SetText(DataManager::GetRewardInfoNameDesc(reward).name);
      DataManager::GetSingleRewardItem(reward, slot->Child("icon"));
    }
  }

 private:
  Link<Label> rankText{this, "rankText"}, pointText{this, "pointText"};
  Link<Image> rankBg{this, "rankBg"}, crown{this, "crown"};
  Link<Object> itemParent{this, "itemParent"};
  TemplateLink namedItem{this, "namedItem"};
};

namespace {
// Stands below the two row classes because it names them, and they are defined only here.
const Registered<EventRankingController, EventRankingUserInfoController, EventRankingRewardController,
                 EventRankingRewardInfoController>
    registered;
}  // namespace

void EventRankingController::InitEventRanking(const EventRankingEntry& self, Source players) {
  filled->SetActive(true);
  // An ikusei event shows the home card as the player's icon, others the mini in the first slot
  // read from the party.
  if (DataManager::event_info_list().GetContentsId() == EventContentsId::ikusei) {
    const auto card = DataManager::my_card().GetCardInfo(DataManager::user_training_data().home_card_id);
    ShowPictureFromSheet(myCharaIcon, Util::card_icon_sheet, Util::Named(Util::card_icon, card->card_id));
  } else {
    const auto mini = DataManager::my_mini().GetCardInfo(DataManager::my_mini_parties().GetPartyRowId(1, 0));
    ShowPicture(myCharaIcon, Util::Named(Util::mission_chara_icon, mini->card_id));
  }
  userNameText->SetText(DataManager::main_info().NickName);
  userRankingText->SetText(PlaceText(self.pos));
  SetCrown(crownImage, self.pos);
  pointText->SetText(Util::Get3DigitSring(self.point));
  source = std::move(players);
  userUniqueId = self.uniqueId;
  // The player's class number serves as the page to load. It must be set, like the source and the
  // id, before LoadPage reads it.
  showRankingPage = self.sage_class_num;
  LoadPage();
}

void EventRankingController::LoadPage() {
  std::vector<EventRankingEntry> players = source(showRankingPage);
  // Players who share a place stay in the order the source gave them.
  std::ranges::stable_sort(players, {}, &EventRankingEntry::pos);
  // Taken after sorting and before the entries are moved away. If the player is not among them,
  // the row equals the number of players: 100 for a page of 100, which OnMyRankingButton rejects
  // as out of range.
  my_row = std::ranges::find(players, userUniqueId, &EventRankingEntry::uniqueId) - players.begin();
  list->Show<EventRankingUserInfoController>(std::move(players));
}

void EventRankingController::ClearRankingInfo() {
  list->Show<EventRankingUserInfoController>(std::vector<EventRankingEntry>());
  filled->SetActive(false);
}

void EventRankingController::OnLeftButton() {
  if (showRankingPage != 0) return LoadPage();
  showRankingPage = 1;
}

void EventRankingController::OnRightButton() {
  constexpr int kLastPage = 10;
  if (showRankingPage != kLastPage) return LoadPage();
  showRankingPage = kLastPage - 1;
}

void EventRankingController::OnTop100Button() {
  if (list->Count() > 0) list->JumpTo(0);
}

void EventRankingController::OnMyRankingButton() {
  if (my_row < list->Count()) list->JumpTo(my_row);
}

void EventRankingRewardController::InitEventRankingReward(const EventRankingEntry& self,
                                                          std::vector<Prize> prizes) {
  // A place of 0 means no ranking and leaves both texts empty. ClearEventRankingReward relies on
  // this when it passes a default entry.
  nowRankingText->SetText(self.pos > 0 ? PlaceText(self.pos) : "");
  nowGetPointText->SetText(self.pos > 0 ? Util::Get3DigitSring(self.point) + " pt" : "");
  list->Show<EventRankingRewardInfoController>(std::move(prizes));
}

}  // namespace velumen
