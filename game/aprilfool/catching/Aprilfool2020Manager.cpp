/*
 * Takes the player from choosing a character through a run to the result sheet and back.
 * InitController ties the events of the three views to the steps below: a choice starts the run,
 * its end fills and opens the sheet, and retry or giving up returns to ShowTop. Leaving, from the
 * first view or from the sheet, fades the whole game out and destroys it. The chosen `id` is
 * shared by the run, the result line and the report.
 */
#include "game/aprilfool/catching/Aprilfool2020Manager.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/Posted.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/tutorials/HelpWindow.h"

namespace velumen {
namespace {

const Registered<Aprilfool2020Manager> registered;

constexpr float kFaceY = -439.7f;
constexpr AfCharaChooser::Layout kLayout{
    .four = {{{-201.6f, kFaceY}, {-68.3f, kFaceY}, {65.3f, kFaceY}, {199, kFaceY}}},
    .five = {{{-231.5f, kFaceY}, {-116.8f, kFaceY}, {-2.4f, kFaceY}, {112.3f, kFaceY}, {226.5f, kFaceY}}},
    .five_scale = 0.88f};

struct Verdict {
  const char *stamp, *motion;
  Vec2 at;
};
// Indexed by grade minus 1. A score of 300 is still grade 1 and takes the first row, 301 the
// second and 501 the third.
constexpr Verdict kVerdicts[] = {
    {"grade_C", "LOSE", {-182.8f, 251.4f}}, {"grade_A", "", {-172, 229}}, {"grade_S", "WIN", {-186, 220.6f}}};

}  // namespace

void Aprilfool2020Manager::InitController() {
  top->SetLayout(kLayout);
  top->OnBack.Add(this, &Aprilfool2020Manager::GoTitle);
  top->OnRule.Add(this, [] { Util::OpenHelpWindow(Util::HelpType::Aprilfool2020); });
  top->OnChosen.Add(this, &Aprilfool2020Manager::StartMiniGame);
  main->OnGiveUp.Add(this, &Aprilfool2020Manager::ShowTop);
  main->OnEnd.Add(this, &Aprilfool2020Manager::EndMainGame);
  result->OnRetry.Add(this, &Aprilfool2020Manager::ShowTop);
  result->OnTitle.Add(this, &Aprilfool2020Manager::GoTitle);
  Reveal(PPKeys::AF2020_PLAYED);
  ShowTop();
}

void Aprilfool2020Manager::ShowTop() {
  main->Node().SetActive(false);
  result->Close();
  AfPlayBgm("event_bgm_9");
  // Falls back to 1 until StartMiniGame has saved a choice.
  top->Open(CharaId{Util::LoadInt(PPKeys::AF2020_SelectChara_id, 1)});
}

void Aprilfool2020Manager::StartMiniGame(CharaId chosen) {
  id = chosen;
  Util::SaveInt(PPKeys::AF2020_SelectChara_id, ToInt(id));
  top->Close();
  AfPlayBgm("2004_af_minigame");
  main->Show(id);
}

void Aprilfool2020Manager::EndMainGame(CatchRun::Score score) {
  main->Node().SetActive(false);
  AfPlayBgm("result_bgm");
  // `lines` needs an entry for each kind, in the order of CatchRun::Kind. Three of kCredit show ×3
  // and 90.
  for (int kind = 0; kind < CatchRun::kKinds; ++kind) {
    const int count = score.counts[kind];
    lines[kind]->Child("count")->Find<Label>()->SetText(Format("×{0}", count));
    lines[kind]->Child("points")->Find<Label>()->SetText(std::to_string(count * CatchRun::kPoints[kind]));
  }
  total->Show(std::to_string(score.TotalScore));
  const Verdict& verdict = kVerdicts[score.Grade() - 1];
  stamp->SetSprite(verdict.stamp);
  stamp->Node().place.SetAnchored(verdict.at);
  result->Open({.chara = id,
                .line = Table<AF2020ResultMessage>().GetMessage(id, score.Grade()),
                .motion = verdict.motion,
                .repeat = 5,
                .share_text = Localized("APRIL_2020_SHARE", score.TotalScore)});
  // Started after the sheet is open, so the player sees his score without waiting for the server.
  Start(Report(score.TotalScore));
}

Task Aprilfool2020Manager::Report(int score) {
  const auto reply = co_await Posted(AF2020ResultAPI(id, score));
  // Without a reply there is no new record to show.
  result->ShowNewRecord(reply && reply->is_high_score);
}

void Aprilfool2020Manager::GoTitle() {
  const Ref<CanvasGroup> group = Node().Find<CanvasGroup>();
  // Off before the fade, so that no button starts anything in the 0.3 seconds before the node
  // goes.
  group->SetInteractable(false);
  FadeTo(group, 0, 0.3f).Then({this, [this] { Node().Destroy(); }});
  AudioManager::Instance()->PlayBgm(CommonBGM::title);
}

}  // namespace velumen
