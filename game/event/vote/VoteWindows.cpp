/*
 * Fills the windows of a team vote: choosing a team, confirming it, the interim standing and the
 * winner. The choice and the interim result share LayOut, which arranges the slots and returns
 * those in use, and the callers then fill them in the order of the vote data. The results travel
 * back through callbacks, so the choice window learns of a decision or a cancel from the confirm
 * window it created. The winner window is created by a listener on the feature notices instead.
 */
#include "game/event/vote/VoteWindows.h"

#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/words/ResourceNames.h"
#include "game/core/words/Texts.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/events/EventVoteInfo.h"
#include "game/event/data/EventEndpoints.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/notices/FeatureNotices.h"

namespace velumen {
namespace {

const Registered<VoteTeamFrame, EventVoteSelectWindow, EventVoteSelectConfirmWindow,
                 EventVoteInterimResultWindow, EventVoteWinnerTeamWindow>
    registered;

// The notice's own closed callback is handed to the window, which passes it on when it is
// dismissed.
const FeatureNotices::Listener announces_winner([](FeatureNotices& notices) {
  notices.ShowVoteResult.Add(
      &notices, [](const FeatureNotices::Turn& turn, const FeatureNotices::VoteResult& vote) {
        Instantiate<EventVoteWinnerTeamWindow>(turn.parent)
            ->Init(vote.theme, vote.event_id, vote.winner_no, vote.winner_name, turn.closed);
      });
});

// Takes the event and the name from the current data. The winner window does not use it, because
// its notice brings its own event and name.
void ShowTeam(VoteTeamFrame& frame, int teamNo) {
  frame.Show(DataManager::event_info_list().GetEventId(), teamNo,
             DataManager::event_vote_info().TeamName(teamNo));
}

}  // namespace

// Only the colour index is clamped. The icon is looked up with the team number as given, so a
// fourth team has its own crest in the third team's colour.
void VoteTeamFrame::Show(EventId event, int teamNo, const std::string& name) {
  constexpr Color kTeamColors[] = {{0, 0xA2 / 255.f, 1, 1},
                                   {0xF4 / 255.f, 0x44 / 255.f, 0x9F / 255.f, 1},
                                   {1, 0x70 / 255.f, 0x08 / 255.f, 1}};
  const Color color = kTeamColors[std::clamp(teamNo, 1, 3) - 1];  // a fourth team has the third's
  ShowPicture(teamIconImage, Format(Util::event_jinei_team, ToInt(event), teamNo), PictureSize::Native);
  teamGlow->SetColor(color);
  teamNameText->SetText(name);
  // Counted in UTF-16 units: a name of 9 keeps size 22, one of 10 drops to 15.
  teamNameText->SetTypeSize(Utf16Length(name) > 9 ? 15 : 22);
  TextOutline outline = teamNameText->Paint().outline;
  outline.color = color;
  teamNameText->SetOutline(outline);
}

// Up to two teams keep the layout as it was built. From three on, the sheet grows and the first
// two slots move up to form the upper row. Only with four do the third and fourth take the x of
// the two above them, so a lone third stays at its own place. Teams beyond the number of slots are
// not shown.
std::vector<Ref<Object>> VoteTeamsWindow::LayOut(int teams) {
  themeText->SetText(DataManager::event_vote_info().vote_theme);
  if (teams > 2) {
    sheet->place.SetSize(bigWindowSize);
    sheet->place.SetAnchored(bigWindowPos);
    for (const int upper : {0, 1}) {
      slots[upper]->place.SetAnchoredY(bigWindowIconTopPos);
      if (teams > 3) slots[upper + 2]->place.SetAnchoredX(slots[upper]->place.Anchored().x);
    }
  }
  for (int i = 0; i < std::ssize(slots); ++i) slots[i]->SetActive(i < teams);
  return {slots.begin(), slots.begin() + std::min<int>(teams, slots.size())};
}

void EventVoteSelectWindow::Init(Callback<int> joined) {
  closeCallback = std::move(joined);
  const auto& teams = DataManager::event_vote_info().vote_teams;
  for (int i = 0; const Ref<Object>& slot : LayOut(std::ssize(teams)))
    ShowTeam(*slot->FindBelow<VoteTeamFrame>(), teams[i++].team_no);
  Present();
}

// Slots count from 1, so slot 2 reads the team at index 1, and a slot without a team throws.
void EventVoteSelectWindow::OnButton(int slot) {
  const int teamNo = DataManager::event_vote_info().vote_teams.at(slot - 1).team_no;
  // This window must outlive the question, because both answers come back to it: a decision
  // reports the team and destroys it, a cancel opens it again. The confirm window is therefore
  // placed beside it under the parent, not below it.
  const Callback<> decided(this, [this, teamNo] {
    closeCallback(teamNo);
    Node().Destroy();
  });
  Instantiate<EventVoteSelectConfirmWindow>(Node().Parent())->Init(teamNo, decided, {this, [this] {
                                                                                       Open();
                                                                                     }});
  Close();
}

void EventVoteSelectConfirmWindow::Init(int teamNo, Callback<> decided, Callback<> cancelled) {
  const EventVoteInfo& vote = DataManager::event_vote_info();
  saveTeamNo = teamNo;
  decideCallback = std::move(decided);
  closeCallback = std::move(cancelled);
  descriptionText->SetText(vote.vote_theme);
  confirmText->SetText(Localized("HOME_GAME_EVENT_VOTE_SELECT_CONFIRM_MESSAGE", vote.TeamName(teamNo)));
  ShowTeam(*team, teamNo);
  Present();
}

void EventVoteSelectConfirmWindow::OnOkButton() {
  // The decision is passed on only from the request's callback, and the window stays until then.
  Post(EventVoteSelectApi(saveTeamNo), {this, [this] {
                                          decideCallback();
                                          Dismiss();
                                        }});
}

void EventVoteSelectConfirmWindow::OnCancelButton() {
  closeCallback();
  Dismiss();
}

void EventVoteInterimResultWindow::Init(Callback<> to_the_vote) {
  toTheVote = std::move(to_the_vote);
  const EventVoteInfo& vote = DataManager::event_vote_info();
  const DateTime date = vote.vote_interim_date;
  dateText->SetText(Localized("HOME_GAME_EVENT_VOTE_INTERIM_DATE_ATTENTION", date.Month(), date.Day(),
                              date.Hour(), date.Minute()));
  const auto& results = vote.vote_interim_result;
  // On a tie the first of the highest leads: with 10, 25 and 25 votes it is the second team.
  // Comparing iterators and not counts keeps the leader's marks on a single slot. Without results
  // no slot is filled.
  const auto leader = std::ranges::max_element(results, {}, &EventVoteInfo::InterimResult::vote_count);
  auto result = results.begin();
  for (const Ref<Object>& slot : LayOut(std::ssize(results))) {
    const bool leads = result == leader;
    ShowTeam(*slot->FindBelow<VoteTeamFrame>(), result->team_no);
    slot->Child("votesText")
        ->Find<Label>()
        ->SetText(Localized(leads ? "HOME_GAME_EVENT_VOTE_INTERIM_VOTE_GOOD_CONDITION"
                                  : "HOME_GAME_EVENT_VOTE_INTERIM_VOTE_DEFAULT",
                            Util::Get3DigitSring(result->vote_count)));
    slot->Child("goodCondition")->SetActive(leads);
    slot->Child("aura")->SetActive(leads);
    slot->Child("oneMoreStep")->SetActive(!leads);
    ++result;
  }
  Present();
}

// Voting also counts as having seen the result, so it ends in the same saving and dismissal as
// closing.
void EventVoteInterimResultWindow::OnVoteButton() {
  toTheVote();
  OnCloseButton();
}

void EventVoteInterimResultWindow::OnCloseButton() {
  // Stores the event's id and not a mere flag, so the one key tells one event from the next.
  Util::SaveInt(PPKeys::EVENT_VOTE_INTERIM_CHECK, ToInt(DataManager::event_info_list().GetEventId()));
  Util::Save();
  Dismiss();
}

void EventVoteWinnerTeamWindow::Init(const std::string& theme, EventId event_id, int win_team_no,
                                     const std::string& win_team_name, Callback<> callback) {
  closeCallback = std::move(callback);
  odaiText->SetText(theme);
  team->Show(event_id, win_team_no, win_team_name);
  // The celebration is handed to Open as its callback and not started here.
  Open({this, &EventVoteWinnerTeamWindow::Celebrate});
}

void EventVoteWinnerTeamWindow::Celebrate() {
  clackerObj->SetActive(true);
  AudioManager::Instance()->PlaySe("weekly_classreward1_se");
  AudioManager::Instance()->PlaySe("weekly_classreward2_se");
}

}  // namespace velumen
