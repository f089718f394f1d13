/*
 * Fills the record panel and crossfades between two sets of views for the parameters, numbers and
 * rank pictures. `Show` only sets the contents; the turning starts with `StartToggle`, which calls
 * `Invert` every three seconds.
 */
#include "game/minichara/detail/MiniRecordView.h"

#include "engine/draw/Fades.h"
#include "engine/text/Label.h"
#include "game/data/tables/GlobalInfo.h"
#include "game/ui/traits/MiniTokuseiButton.h"

namespace velumen {
namespace {

const Registered<MiniRecordView> registered;

constexpr float kToggleEvery = 3, kToggleFade = 0.5f;

}  // namespace

void MiniRecordView::Show(const MiniCopy& mini, const std::string& date, const Ref<Object>& popup_parent) {
  rank->SetSprite(RankPicture(mini.rank));
  score_text->SetText(std::to_string(mini.score));
  date_text->SetText(date);
  // Positions count from 1 and icons from 0, so icon 0 belongs to position 1.
  for (int i = 0; i < std::ssize(position_icon); ++i)
    position_icon[i]->SetActive(HasPosition(mini, MissionCharaPosition{i + 1}));
  const MiniParams params = ParamsOf(mini);
  for (int i = 0; i < kMiniParams; ++i) {
    card_param_text[i]->SetText(std::to_string(params[i]));
    card_param_rank[i]->SetSprite(
        RankPicture(DataManager::global_info().GetMissionKyaraRankByParam(params[i])));
  }
  MiniTokuseiButton::MakeAll(mini.tokusei, tokusei_parent, popup_parent);
}

void MiniRecordView::StartToggle() {
  // Without this a second call would leave two loops running. After a tap it also gives the player
  // a full three seconds before the next turn.
  toggling.Kill();
  toggling = Sequence(this).Wait(kToggleEvery).Call({this, [this] { Invert(kToggleFade); }}).Looping(-1);
}

void MiniRecordView::TapParameterInvert() {
  StartToggle();
  Invert(0);
}

void MiniRecordView::Invert(float seconds) {
  shows_ranks = !shows_ranks;
  for (int i = 0; i < kMiniParams; ++i) {
    // A tap can fall into a half-second fade, and the old fade would then pull against the new
    // one.
    KillTweens(card_param_text[i]);
    KillTweens(card_param_rank[i]);
    FadeTo(card_param_text[i], shows_ranks ? 0 : 1, seconds);
    FadeTo(card_param_rank[i], shows_ranks ? 1 : 0, seconds);
  }
}

}  // namespace velumen
