/*
 * Carries an anniversary's presentation from curtain to rewards, while the derived class supplies
 * Cast, SetUp and Play. Run closes the curtain, refreshes the tables, loads the models, sets up,
 * opens the curtain and awaits Play before it calls `ended`. If the refresh or the loading fails,
 * it stops there without `ended`. The protected methods are pieces for Play to put together.
 */
#include "game/loginbonus/anniversary/AnniversaryShow.h"

#include <cmath>

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Screen.h"
#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "game/core/start/Environment.h"
#include "game/data/tables/MasterData.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/loading/LoadingCurtain.h"

namespace velumen {

Called MasterDataRefreshed() {
  return Called([](Callback<> loaded, Callback<> failed) {
    // With the file gone, the load cannot fall back on the old tables. If it fails, the wait
    // yields false, and callers must stop.
    ResourceManager::DeleteFile(Util::GetMasterDataFileName());
    Service<MasterData>().LoadMasterData(loaded, failed);
  });
}

Called CurtainClosed() {
  return Called([](Callback<> closed) { SceneManager::Instance()->GetCurtain()->Show(closed); });
}

void AnniversaryShow::Init(Callback<> ended) {
  Node().Find<CanvasGroup>()->SetAlpha(0);
  Start(Run(std::move(ended)));
}

Task AnniversaryShow::Run(Callback<> ended) {
  co_await CurtainClosed();
  if (!co_await MasterDataRefreshed()) co_return;
  std::vector<ResourceManager::Entry> files;
  // Cast is asked after the refresh, because the day's characters may depend on the new tables.
  for (const MissionCharaId id : Cast())
    files.push_back({MiniKyaraFile(id), ResourceManager::FileType::Object});
  files.push_back({"item_icon_spr", ResourceManager::FileType::Sprite});
  if (!co_await FilesLoaded(files)) co_return;

  Callback<>(this, &AnniversaryShow::SetUp)();  // whatever it throws, the curtain opens
  // The show turns opaque while the curtain still covers it, so the curtain opens on a finished
  // picture.
  co_await FadeTo(Node().Find<CanvasGroup>(), 1, 0.5f);
  SceneManager::Instance()->FadeCurtainOut();
  // Play runs as a routine of its own, so an error in it ends that routine and `ended` still
  // follows.
  co_await Start(Play());
  ended();
}

Task AnniversaryShow::Skippable(Task part) {
  // FirstOf gives the index of whichever ended first: 0 is the part, 1 the click on the button.
  was_skipped = co_await FirstOf(std::move(part), NextClick(skipButton)) == 1;
  skipButton->Node().SetActive(false);
  // A skipped part may have been inside WaitTap, which then does not get to switch this off
  // itself.
  tapButton->Node().SetActive(false);
  if (was_skipped) scope.Cancel();
}

Task AnniversaryShow::WaitTap(float hint_after) {
  const Ref<CanvasGroup> hint = tapButton->Node().Child("hint")->Find<CanvasGroup>();
  // A wait that was skipped leaves its endless flashing on the hint, which would work against the
  // new one.
  KillTweens(hint);
  hint->SetAlpha(hint_after > 0 ? 0 : 0.15f);
  FadeTo(hint, 1, 1).Delayed(hint_after).Looping(-1, Loop::ThereAndBack);
  tapButton->Node().SetActive(true);
  co_await NextClick(tapButton);
  KillTweens(hint);
  tapButton->Node().SetActive(false);
}

void AnniversaryShow::RaiseLogo(float seconds, float scale) {
  const float top = Service<Screen>().IsTall() ? 676 : 556;
  const Ref<Object> sign = &logo->Node(), date = &deadline->Node();
  KillTweens(sign);
  KillTweens(date);
  MoveToY(sign, top, seconds);
  ScaleTo(sign, {scale, scale}, seconds);
  // Keeps the date below the scaled sign: with the top at 676 it goes to 532 for a scale of 1, and
  // to 592 for 0.5.
  MoveToY(date, top - 120 * scale - 24, seconds);
  ScaleTo(date, {0.85f, 0.85f}, seconds);
}

void AnniversaryShow::ShowDeadline(DateTime end_time, const char* pattern) {
  deadlineText->SetText(Localized("END_TIME", end_time.ToString(pattern)));
}

void AnniversaryShow::StampDay(const std::string& text) {
  dayText->SetText(text);
  stamp->SetAlpha(1);
  stamp->Node().place.SetScale(1.6f);
  ScaleTo(&stamp->Node(), {1, 1}, 0.25f).With(Ease::InQuad);
}

Task AnniversaryShow::ShowRewards(AnniversaryRewardWindow::Content content) {
  skipButton->Node().SetActive(false);
  stamp->Node().SetActive(false);
  deadline->Node().SetActive(false);
  // Comes after the three lines above, so button, stamp and date are gone even when no window
  // opens.
  if (content.rewards.empty()) co_return;
  co_await Instantiate<AnniversaryRewardWindow>(&Node())->Show(std::move(content));
}

void AnniversaryShow::PlaySe(std::string name) { AudioManager::Instance()->PlaySe(std::move(name)); }

void AnniversaryShow::Scroll(const Ref<Object>& strip, float distance) {
  // A distance of 1000 puts the strip at -280, and 1440 puts it back at 0, where the repeating
  // picture looks the same.
  strip->place.SetAnchoredX(-std::fmod(distance, 720.0f));
}

}  // namespace velumen
