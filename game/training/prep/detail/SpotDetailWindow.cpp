/*
 * Shows one training spot in a window with four tabs and steps from there to the neighbouring
 * spots. Init collects the spots that can be stepped to, and SetInfo fills the window for one of
 * them, both at the start and after each step. SetInfo ends by opening a tab through ClickTab,
 * which builds the list of best runs or of rewards when its tab is the one opened. thisResinId
 * ties these together: the lists and ResinCursor work from it, so it has to be set before they
 * run.
 */
#include "game/training/prep/detail/SpotDetailWindow.h"

#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "game/cards/cells/PartnerKyaraImg.h"
#include "game/core/start/ServerList.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/Dates.h"
#include "game/core/words/ResourceNames.h"
#include "game/core/words/Texts.h"
#include "game/data/RewardInfo.h"
#include "game/data/player/training/IkuseiSelectInfo.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/sound/AudioManager.h"
#include "game/training/model/tables/ResinPointRewardTable.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/gestures/QxButtonSlide.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/lists/CellList.h"
#include "game/ui/web/QxWebView.h"

namespace velumen {

/// One of the best runs at a spot.
class RankingKyaraSet : public Component {
 public:
  void Show(const IkuseiSelectInfo::HighScore& highScore) {
    constexpr const char* kPlaces[] = {"rosette_lit", "rosette_wine", "rosette_green", "rosette_night"};
    // Ranks 1 to 4 have a rosette each and lower ranks share the last: rank 5 is clamped to 4 and
    // takes index 3. The label still shows the true rank.
    rankingImg->SetSprite(kPlaces[std::clamp(highScore.ranking, 1, 4) - 1]);
    rankingText->SetText(std::to_string(highScore.ranking));
    rankingText->SetColor(StyleColor(highScore.ranking == 1 ? "ink" : "cream"));
    scoreText->SetText(Util::Get3DigitSring(highScore.score));
    dayText->SetText(Util::ConvertQxDateTimeLong(highScore.update_time));
    charaNameText->SetText(DataManager::mission_character_table().GetInfo(highScore.kakusei_chara).name);
    ShowPictureFromSheet(mainKyaraIcon, "kakusei_chara_icon",
                         Util::Named(Util::mission_chara_icon, highScore.kakusei_chara));
    for (std::size_t i = 0; i < cards.size(); ++i) {
      // Ids and levels are separate lists, so only places that have both are filled: five ids with
      // four levels show four cards, and the rest are hidden.
      const bool is_there = i < std::min(highScore.card_id.size(), highScore.card_level.size());
      cards[i]->Node().SetActive(is_there);
      if (is_there) cards[i]->Init(highScore.card_id[i], highScore.card_level[i], false, false, 0, false);
    }
  }

 private:
  Link<Image> rankingImg{this, "rankingImg"}, mainKyaraIcon{this, "mainKyaraIcon"};
  Link<Label> rankingText{this, "rankingText"}, charaNameText{this, "charaNameText"},
      scoreText{this, "scoreText"}, dayText{this, "dayText"};
  Links<PartnerKyaraImg> cards{this, "card"};
};

/// A reward for a score.
class RewardSet : public Component {
 public:
  struct Step {
    int requiredPoint = 0;
    RewardInfo prize;
    bool alreadyGetReward = false;
  };
  void Show(const Step& step) {
    reward->Show(step.prize);
    // The amount stands beside the name instead, in requiredItemName.
    reward->DisableCount();
    requiredPointText->SetText(Util::Get3DigitSring(step.requiredPoint) + "pt");
    requiredItemName->SetText(step.prize.GetName() + "  ×  " + Util::Get3DigitSring(step.prize.count));
    shadow->SetActive(step.alreadyGetReward);
  }

 private:
  Link<PresentItem> reward{this, "reward"};
  Link<Label> requiredPointText{this, "requiredPointText"}, requiredItemName{this, "requiredItemName"};
  Link<Object> shadow{this, "shadow"};
};

namespace {

const Registered<SpotDetailWindow, RankingKyaraSet, RewardSet> registered;

}  // namespace

void SpotDetailWindow::Init(const Spots::Spot& resinInfo) {
  swipeButton->OnSlide.Add(this, [this](const PointerEvent& slide) {
    // A drag that is more vertical than horizontal is no step: (30, 40) is ignored, while (40, 30)
    // counts. While the guide for this part is due, swipes do nothing.
    if (TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission) ||
        std::abs(slide.delta.y) > std::abs(slide.delta.x))
      return;
    AudioManager::Instance()->PlaySe(CommonSE::tap);
    ResinCursor(slide.delta.x > 0);
  });
  idList = DataManager::ikusei_select_info().GetOpenResin();
  // Ids that the table does not know and the tutorial's spot are taken out, so ResinCursor cannot
  // land on them.
  std::erase_if(idList, [](ResinId id) {
    return Spots::Of(id).id == ResinId::none || Spots::Of(id).type == ResinType::tutorial;
  });
  // Sorting by country and then by id makes the steps go through one country before the next
  // begins.
  std::ranges::sort(idList, {}, [](ResinId id) { return std::pair(Spots::Of(id).country, id); });
  MoveToX(resinCursor[0], -10, 0.3f).Relative().Looping(-1, Loop::ThereAndBack);
  MoveToX(resinCursor[1], 10, 0.3f).Relative().Looping(-1, Loop::ThereAndBack);
  // The page is closed together with the window.
  OnDismiss.Add(this, [this] { web_view->Close(); });
  Present();
  SetInfo(resinInfo);
}

void SpotDetailWindow::SetInfo(const Spots::Spot& spot) {
  using enum SpotDetailWindowTabType;
  // Set before ClickTab below, because the list of best runs looks up its spot by this id.
  thisResinId = spot.id;
  resinName->SetText(spot.name);
  // Countries count from 1 and plates from 0, so country 3 takes plate 2. A country without a
  // plate of its own takes the first.
  const int country = ToInt(spot.country) - 1;
  spotNameBack->SetSprite(
      spotNameBackSpr[country >= 0 && country < std::ssize(spotNameBackSpr) ? country : 0]);
  ShowPictureFromSheet(resinImg, Util::ikusei_junbi_e_spot, Util::Named(Util::resin_icon, spot.id));

  const Spots::ReadRates read = Spots::ReadRatesOf(spot);
  allEpi->SetText(std::to_string(read.all) + "％");
  mainEpi->SetText(std::to_string(read.main) + "％");
  subEpi->SetText(std::to_string(read.sub) + "％");

  const bool keeps_scores = spot.type != ResinType::event_;
  for (const auto tab : {HiScore, Reward}) wind_tab[ToInt(tab)]->Node().SetActive(keeps_scores);
  // Event spots have no tabs for scores and rewards, so only the reading tab is kept there and the
  // others give way to SpotInfo. Passing false leaves selectedTabType alone: a player who chose
  // HiScore sees SpotInfo at an event spot and HiScore again at the next ordinary one.
  ClickTab(!keeps_scores && selectedTabType != Dokuha ? SpotInfo : selectedTabType, false);
  web_view->Close();
  web_view->Open(Util::GetURLFromHTMLName(Util::Named("spot/spot_detail_", spot.id)));
}

// Tabs and pages share their index with the enum, so their order in the layout must match it. The
// two lists are built anew each time their tab is opened, which also brings them up to date after
// a step to another spot.
void SpotDetailWindow::ClickTab(SpotDetailWindowTabType tab, bool isUserInput) {
  for (int i = 0; i < std::ssize(pages); ++i) {
    wind_tab[i]->SetTab(i == ToInt(tab));
    pages[i]->SetActive(i == ToInt(tab));
  }
  if (tab == SpotDetailWindowTabType::HiScore) RankingChildSet();
  if (tab == SpotDetailWindowTabType::Reward) RewardChildSet(Spots::Of(thisResinId));
  if (isUserInput) selectedTabType = tab;
}

void SpotDetailWindow::RankingChildSet() {
  constexpr int kShownRanks = 5;
  // A copy, since the entries dropped and sorted below must stay in the player's data.
  std::vector scores = DataManager::ikusei_select_info().GetResinInfo(thisResinId).highscore_info;
  // The limit is taken before anything is erased. Three scores ranked 1, 2 and 7 give a limit of
  // 3, so the 7 is dropped and two are shown.
  const int last = std::min<int>(std::ssize(scores), kShownRanks);
  std::erase_if(scores, [last](const auto& score) { return score.ranking < 1 || score.ranking > last; });
  std::ranges::stable_sort(scores, {}, &IkuseiSelectInfo::HighScore::ranking);
  ranking->Show<RankingKyaraSet>(std::move(scores));
}

void SpotDetailWindow::RewardChildSet(const Spots::Spot& spot) {
  const std::vector<int>& got =
      DataManager::ikusei_select_info().GetResinInfo(spot.id).aquired_highscore_reward_numbers;
  std::vector<RewardSet::Step> steps;
  for (const auto& row :
       DataManager::resin_point_reward_table().GetRewardListByPointRewardGroupID(spot.reward_group_id) |
           std::views::reverse) {
    const RewardGroup& group = DataManager::reward_group_table().GetInfo(row.reward_group_id);
    // An empty group has no front() to show, so its row is left out. Of a group with several
    // rewards, only the first is shown.
    if (group.count() > 0)
      steps.push_back({row.point, group.info.front(), std::ranges::count(got, row.reward_num) > 0});
  }
  rewards->Show<RewardSet>(std::move(steps));
}

// Goes round the list in either direction; adding count - 1 is one step back without a negative
// remainder. Of five spots, a step back from index 0 gives (0 + 4) % 5 = 4. Locked spots are
// passed over, and after count tries the search ends with the window unchanged. An empty list
// skips the loop, and with it the division by zero.
void SpotDetailWindow::ResinCursor(bool isRight) {
  const int count = std::ssize(idList);
  int at = std::ranges::find(idList, thisResinId) - idList.begin();
  for (int tried = 0; tried < count; ++tried) {
    at = (at + (isRight ? 1 : count - 1)) % count;
    if (!Spots::IsLocked(Spots::Of(idList[at]))) return SetInfo(Spots::Of(idList[at]));
  }
}

}  // namespace velumen
