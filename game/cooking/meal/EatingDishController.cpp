/*
 * Plays the scene in which a finished dish is eaten, by the player alone or by a wizard. Init
 * starts the coroutine SetTable, which loads the pictures and then awaits EatingYourself or
 * BehaveCharacter. The drag that hands the dish over runs beside it in OnFrame and OnStep, and the
 * two sides meet only in flags: can_serve opens the drag, isFinishBehave tells the waiting
 * coroutine that the dish was given, isTouched that the screen was tapped. leaves_for_story ends
 * the flow early when a story is chosen; otherwise the way out is BackCookingTop.
 */
#include "game/cooking/meal/EatingDishController.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/draw/Image.h"
#include "engine/draw/Screen.h"
#include "engine/objects/Moves.h"
#include "engine/particles/Particles.h"
#include "engine/templates/Registered.h"
#include "engine/time/Called.h"
#include "engine/touch/Input.h"
#include "game/cooking/common/CookingLook.h"
#include "game/cooking/common/CookingTutorial.h"
#include "game/cooking/guests/CookingFamiliarityGaugeController.h"
#include "game/cooking/meal/CookingChatController.h"
#include "game/cooking/meal/CookingLive2DController.h"
#include "game/cooking/rewards/CookingItemGetWindow.h"
#include "game/core/endpoints/HouseEndpoints.h"
#include "game/core/requests/Posted.h"
#include "game/core/words/Dates.h"
#include "game/data/player/cooking/CookingInfo.h"
#include "game/data/player/house/RoomCharaInfo.h"
#include "game/data/tables/characters/CharacterVoiceTable.h"
#include "game/data/tables/cooking/CookingTables.h"
#include "game/data/tables/home/BackgroundTable.h"
#include "game/data/tables/stories/CharaScenarioTables.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/storyselect/start/VoiceConfirmWindow.h"

namespace velumen {
namespace {

const Registered<EatingDishController> registered;

// In the world's units.
constexpr Rect kGrabZone{{-1.2f, -3.5f}, {1.2f, -1.8f}};
// Lies inside kGrabZone. OnStep divides it by WorldUnit, because the finger and the dish's place
// are reckoned in the screen's units.
constexpr Vec2 kHeldDish{0, -2.6f};

/// What the wizard says, and what the player thinks of that.
struct Reaction {
  VoiceType voice;
  // Goes both into the voice's file name and into the lookup of its text, so that what is heard
  // and what is read belong together.
  int number;
  std::string comment;
};

// Favorite, Feeling and Hungry share one voice type and differ only in the number. A verdict
// without a case of its own gets the thanks, whose comment names the dish and not the wizard.
Reaction ReactionTo(const Meal& meal) {
  using enum VoiceType;
  const std::string wizard = WizardName(meal.eater),
                    dish = DataManager::cookingFoodTable().GetInfo(meal.food, meal.taste).name;
  switch (meal.verdict) {
    case EatResultType::Favorite:
      return {cooking_big_satisfaction, 1, Localized("COOKING_MINIGAME_EATING_DISH_BEHAVE_FAVORITE", wizard)};
    case EatResultType::Feeling:
      return {cooking_big_satisfaction, 2, Localized("COOKING_MINIGAME_EATING_DISH_BEHAVE_FEELING", wizard)};
    case EatResultType::Hungry:
      return {cooking_big_satisfaction, 3, Localized("COOKING_MINIGAME_EATING_DISH_BEHAVE_HUNGRY", wizard)};
    case EatResultType::Satisfaction:
      return {cooking_satisfaction, 1, Localized("COOKING_MINIGAME_EATING_DISH_BEHAVE_SATISFACTION", wizard)};
    case EatResultType::Displeasure:
      return {cooking_displeasure, 1, Localized("COOKING_MINIGAME_EATING_DISH_BEHAVE_DISPLEASURE", wizard)};
    case EatResultType::Event:
      // Here the number is the food's own id, so each event dish needs its own line in the voice
      // table.
      return {cooking_event, ToInt(meal.food),
              Localized("COOKING_MINIGAME_EATING_DISH_BEHAVE_EVENT", wizard, dish)};
    default:
      return {cooking_gratitude, 1, Localized("COOKING_MINIGAME_EATING_DISH_BEHAVE_GRATITUDE", dish)};
  }
}

// Gives the name without the time of day, which SetTable appends before loading.
std::string DiningRoomOf(CharaId eater) {
  if (eater == CharaId::none) return "kitchen_bg";
  const std::string& own = DataManager::background_table()
                               .GetInfo(DataManager::cooking_background_table().GetBackgroundId(eater))
                               .image_name;
  // A wizard without a picture of his own eats in the common room, and so does everyone while the
  // tutorial is due.
  return own.empty() || CookingTutorial::IsDue() ? "housedining_bg" : own;
}

std::string EatingSerifu(int number) {
  return LocalizedGroup("COOKING_MINIGAME_EATING_DISH_SERIFU_{0}", number);
}

}  // namespace

void EatingDishController::Init(const Meal& served, Callback<> ready) {
  meal = served;
  // Must be read before anything moves the dish: MouseUpCheck sends a dish that was let go too
  // early back here, and OpenTutorial1 places its arrow by it.
  dishPos = dish->place.Local();
  ShowDish(dishImage, meal.food);
  // Rank 2 lights stars 0 and 1; a rank above the number of stars lights them all.
  for (int i = 0; i < std::ssize(stars); ++i) stars[i]->Node().SetActive(i < ToInt(meal.rank));
  // Comes last, since the routine and all it awaits read the meal and the dish's place set above.
  Start(SetTable(std::move(ready)));
}

Routine EatingDishController::SetTable(Callback<> ready) {
  using FileType = ResourceManager::FileType;
  const bool is_alone = meal.eater == CharaId::none;
  // The rooms' data is asked for only when none is held yet. If the request fails, the routine
  // ends here and nothing is shown.
  if (!is_alone && DataManager::room_chara_info().dict.empty() && !co_await Posted(WizardRoomInfoAPI()))
    co_return;
  const std::string room = DiningRoomOf(meal.eater) + Util::GetBGTimeString();
  std::vector<ResourceManager::Entry> files{{room, FileType::Sprite}};
  // The model goes in after the room, because InitLive2D below takes its name from files.back().
  if (!is_alone)
    files.push_back(
        {DataManager::room_chara_info().ModelOf(meal.eater, /*may_be_adult=*/false), FileType::Object});
  co_await Called([&](Callback<> loaded) { ResourceManager::Instance()->LoadMultipleByList(files, loaded); });

  ready();
  background->SetSprite(room);
  if (!is_alone) live2dParent->InitLive2D(meal.eater, files.back().name);
  StartDishAnimation();
  co_await (is_alone ? EatingYourself() : BehaveCharacter());
}

void EatingDishController::StartDishAnimation() {
  // Tastes count from 1 and the pictures from 0, so taste 3 takes sparkles[2]. A taste of 0 is
  // raised to 1 and gets the first picture.
  sparkle->SetSprite(Service<Sprites>().Find(sparkles[std::clamp(ToInt(meal.taste), 1, kTasteCount) - 1]));
  // Multiplies the rate already set, so rank 2 doubles it and a second call would multiply it
  // again. Ranks beyond 1 to 3 are held at the nearer end.
  sparkle->settings.rate *= static_cast<float>(std::clamp(ToInt(meal.rank), 1, 3));
  sparkle->Node().SetActive(true);
  PlayKitchenSe("cooking_shine_se");
}

Routine EatingDishController::EatingYourself() {
  dish->place.SetLocalY(-40);
  dish->place.SetScale(1.3f);
  co_await Seconds(0.3f);
  const int tp = DataManager::eat_cooked_food_info().recovered_tp;
  // The two parts combine freely: a birthday dish that recovers nothing gives
  // COOKING_MINIGAME_EATING_DISH_BIRTHDAY_NOT_TP_RECOVERY, an ordinary one that recovers something
  // gives COOKING_MINIGAME_EATING_DISH_TP_RECOVERY.
  const std::string key =
      Format("COOKING_MINIGAME_EATING_DISH_{0}{1}TP_RECOVERY",
             meal.birthday_chara != CharaId::none ? "BIRTHDAY_" : "", tp == 0 ? "NOT_" : "");
  touchScreen->SetActive(true);
  co_await chatController->ShowMessage(CharaId::none, Localized(key, tp));
  BackCookingTop();
}

Routine EatingDishController::BehaveCharacter() {
  // Asked once and kept, because the answer is needed again at the end, after the tutorial's
  // controller has been destroyed.
  const bool is_guided = CookingTutorial::IsDue();
  if (is_guided) OpenTutorial1();
  serveHint->SetActive(!is_guided);
  can_serve = true;
  // MouseUpCheck sets this when the dish has shrunk away, not at the moment the finger lets go.
  co_await Until([this] { return isFinishBehave; });
  DataManager::DestroyTutorialController();
  dish->SetActive(false);
  live2dParent->LookOff();
  co_await Converse();

  particleParent->SetActive(true);
  const auto gauge = Instantiate<CookingFamiliarityGaugeController>(particleParent);
  gauge->SetGauge(meal.eater, meal.before_affection, meal.after_affection);
  co_await gauge->UpGauge();
  // The rewards are those between the level before the meal and the level after it.
  const auto rewards = DataManager::love_reward_tabel().GetInfoList(
      meal.eater, LoveLevelAt(meal.before_affection), LoveLevelAt(meal.after_affection));
  co_await ShowRewards(rewards);
  // The story's window takes over from here, so the kitchen must not be loaded.
  if (leaves_for_story) co_return;
  if (is_guided) co_return OpenTutorial2();
  if (rewards.empty()) {
    // Taps during the conversation have set this too; without the reset the wait below would end
    // at once. With rewards no such wait is needed, since the player has already closed their
    // windows.
    isTouched = false;
    touchScreen->SetActive(true);
    goOnHint->SetActive(true);
    co_await Until([this] { return isTouched; });
  }
  BackCookingTop();
}

Routine EatingDishController::Converse() {
  const Reaction reaction = ReactionTo(meal);
  const std::string voice = Format("voice_{0}_{1}_{2}", meal.eater, reaction.voice, reaction.number);
  // The voice's name is captured by value, as the player may ask to hear it again after this
  // routine's locals are gone.
  chatController->OnceMoreVoice.Add(this, [this, voice] { live2dParent->PlayVoice(voice); });
  touchScreen->SetActive(true);
  // Started but not awaited, so that the text appears while the wizard is still speaking.
  Start(live2dParent->PlayVoiceAndAnimation(voice));
  co_await chatController->ShowMessage(
      meal.eater,
      DataManager::character_voice_table().GetInfo(meal.eater, reaction.voice, reaction.number, false).text);
  co_await chatController->ShowMessage(CharaId::none, reaction.comment);
  touchScreen->SetActive(false);
  co_await chatController->UnShowChat();
}

// Takes the list by value: the coroutine keeps its own copy while it waits for each window to
// close.
Routine EatingDishController::ShowRewards(std::vector<LoveRewardTable::Info> rewards) {
  for (const LoveRewardTable::Info& reward : rewards) {
    const auto window = Instantiate<CookingItemGetWindow>(&Node());
    window->GetItemInit(reward);
    window->OnReadStory.Add(this, [this, story = reward.story_id] { OpenStoryVoiceConfirmWindow(story); });
    co_await Called([&](Callback<> closed) { window->Present(closed); });
    // Choosing a story in one window drops the rewards' windows that would follow; it does not
    // undo the rewards.
    if (leaves_for_story) co_return;
  }
}

void EatingDishController::OpenStoryVoiceConfirmWindow(int story_id) {
  const LoveScenarioTable::Info& story = DataManager::love_scenario_table().GetSingleScenario(story_id);
  // Set before the window is made, so that ShowRewards finds it when the reward's window closes.
  leaves_for_story = true;
  Instantiate<VoiceConfirmWindow>(&Node())->Init(
      StoryType::Love, story.id, Format("scenario_love_{0}-{1}", story.key_chara_id, story.no));
}

// ---- Handing the dish over ----

void EatingDishController::OnFrame() {
  const Input& input = Service<Input>();
  if (!can_serve) return;
  if (input.WentDown()) MouseDownCheck(input.Position());
  // Runs on every frame without a finger down, not only on the one when it is lifted, so
  // MouseUpCheck has to bear repeated calls.
  if (!input.IsHeld()) MouseUpCheck();
}

void EatingDishController::MouseDownCheck(Vec2 finger) {
  // Any touch makes the wizard impatient, even one that misses the dish. The check keeps a second
  // run from starting beside the first.
  if (impatience.IsOver()) impatience = Start(live2dParent->BadMood());
  if (!kGrabZone.Contains(finger * Service<Screen>().WorldUnit())) return;
  checkPos = finger;
  // A dish still gliding back would otherwise be pulled by the tween and by OnStep at once.
  KillTweens(dish);
}

void EatingDishController::OnStep() {
  if (!checkPos) return;
  const Vec2 finger = Service<Input>().Position(), at = dish->place.Local();
  // The finger's way since the grab is added to a fixed place, so it does not matter which part of
  // the dish was touched.
  const Vec2 wanted = finger - *checkPos + kHeldDish * (1 / Service<Screen>().WorldUnit());
  // Covers four fifths of what is left in each step: with the finger at rest, a gap of 100 becomes
  // 20, then 4.
  dish->place.SetLocal(at + (wanted - at) * 0.8f);
  live2dParent->SetLookFunctionPos(dish->place.Local() - finger);
}

void EatingDishController::MouseUpCheck() {
  impatience.Stop();
  // Tests and clears in one go, so only the first call after a grab goes on; OnStep also stops
  // moving the dish.
  if (!std::exchange(checkPos, std::nullopt)) return;
  live2dParent->SetLookFunctionPos({});
  const Rect zone = ScreenBounds(*behaveRect);
  // The middle of the dish's upper edge decides, not its centre: a dish 200 high at y 100 is
  // judged at y 200. The zone's borders count as outside.
  const Vec2 rim = dish->place.Local() + Vec2{0, dish->place.Size().y / 2};
  if (rim.x <= zone.min.x || rim.x >= zone.max.x || rim.y <= zone.min.y || rim.y >= zone.max.y) {
    MoveLocalTo(dish, dishPos, 0.3f).With(Ease::InSine);
    return;
  }
  // Closed before the tweens start, or the dish could be grabbed again during the half second in
  // which it shrinks.
  can_serve = false;
  serveHint->SetActive(false);
  PlayKitchenSe("cooking_treat_se");
  MoveLocalTo(dish, {}, 0.5f);
  ScaleTo(dish, {}, 0.5f).Then({this, [this] { isFinishBehave = true; }});
}

// Serves two waiters: the flag is for BehaveCharacter's last wait, the call is for the chat's
// messages.
void EatingDishController::TouchScreen() {
  isTouched = true;
  chatController->Touch();
}

void EatingDishController::BackCookingTop() {
  Meal::EndTutorial();
  SceneManager::Instance()->LoadScene("Cooking");
}

// ---- The tutorial's last pages ----

void EatingDishController::OpenTutorial1() {
  // The arrow moves from beside the resting dish to 320 above that, showing the drag the player
  // has to make.
  CookingTutorial::Begin(CookingTutorial::kFirstGuide,
                         {{.serifu = EatingSerifu(0),
                           .show_curtain = false,
                           .mini_pos = {-244, -425},
                           .arrow_pos_move = {dishPos + Vec2{200, 0}, dishPos + Vec2{200, 320}},
                           .serifu_pos_ref = PosRef::down,
                           .restrict_tap_highlight = true}},
                         Node());
}

void EatingDishController::OpenTutorial2() {
  CookingTutorial::Begin(CookingTutorial::kFirstGuide,
                         {{.serifu = EatingSerifu(1),
                           .show_curtain = false,
                           .animation = MiniKyaraAnimation::win,
                           .mini_pos = {-244, -547},
                           .serifu_pos_ref = PosRef::up},
                          {.serifu = EatingSerifu(2), .show_curtain = false},
                          {.serifu = EatingSerifu(3),
                           .animation = MiniKyaraAnimation::win,
                           .click_callback = {this, [] { Meal::EndTutorial(); }},
                           .close_callback = {this, &EatingDishController::BackCookingTop}}},
                         Node());
}

}  // namespace velumen
