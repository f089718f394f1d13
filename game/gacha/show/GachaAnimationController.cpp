/*
 * Runs a show of cards from start to end as one routine. Run settles where the cards come from,
 * preloads their files, lets the player choose where the mode asks for it, and then awaits the
 * opening, each card in turn and the ending. The mode is fixed before anything is shown, and later
 * steps branch on it for the music, the opening, the "new" marks and the way out. The acts share
 * one stage and one view, in which ShowAct leaves a single layer visible.
 */
#include "game/gacha/show/GachaAnimationController.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Fades.h"
#include "engine/time/Called.h"
#include "engine/values/Random.h"
#include "game/core/start/Environment.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/cards/UserCharacterCardAlbum.h"
#include "game/data/player/shops/GachaInfo.h"
#include "game/data/player/shops/ItemShopResultCards.h"
#include "game/data/player/shops/SelectGachaInfo.h"
#include "game/data/tables/MasterData.h"
#include "game/gacha/select/SelectGachaController.h"
#include "game/gacha/show/ObtainedCards.h"
#include "game/gacha/show/acts/GachaCardAnimation.h"
#include "game/gacha/show/acts/GachaElevatorAnimationController.h"
#include "game/gacha/show/acts/GachaItemShopBuyAnimation.h"
#include "game/gacha/show/acts/GachaRareAnimationController.h"
#include "game/gacha/show/acts/GachaTextController.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen {
namespace {

const Registered<GachaAnimationController> registered;

// Used twice: to fade to black in Ending, and to uncover the result after a choice from the title.
constexpr float kClosingFade = 0.53f;
/// Over the windows of the scene that it lies on, under the curtain and the dialogs.
constexpr int kOrderOverScene = 1100;

const CharacterCardTable::Info& CardRow(CardId id) { return DataManager::character_card_table().GetInfo(id); }

}  // namespace

void ShowObtainedCards(std::vector<CardId> cards, Callback<> done) {
  Instantiate<GachaAnimationController>("GachaAnimationScene", Engine::Get().scenes.Current())
      ->PresentOverScene(std::move(cards), std::move(done));
}

// The callback also serves as the sign that the cards were given from outside: Run calls TakeCards
// only when it is unset, so this must come before the start.
void GachaAnimationController::PresentOverScene(std::vector<CardId> cards, Callback<> done) {
  mode = Mode::EffectOnly;
  cardIdList = std::move(cards);
  gachaAnimationEffectCallback = std::move(done);
  Node().Find<Canvas>()->SetOrder({Layer::Top, kOrderOverScene});
}

Routine GachaAnimationController::Run() {
  stage = Node().Find<GachaStage>();
  if (!gachaAnimationEffectCallback) TakeCards();
  // Read before the music of the show replaces it; played again at the end if the show lay over
  // another scene.
  const std::string music_before = AudioManager::Instance()->playBGMName;
  const bool chooses = mode == Mode::Select || mode == Mode::SelectFromTitle;
  if (!chooses) AudioManager::Instance()->PlayBgm(CommonBGM::gacha);
  // A card chosen earlier is not chosen or presented again; the pick is finished and the rest of
  // the show is left out.
  if (chooses && DataManager::select_gacha_info().selectCardId != CardId::none) {
    co_await selectGachaController->FinishEarlierPick();
    co_return;
  }
  if (mode == Mode::SelectFromTitle) co_await LoadTablesAnew();
  // In the choosing modes the list still holds all candidates here, so whichever card is picked
  // below has its files loaded.
  co_await Preload();

  if (chooses) {
    stage->SetWhite(GachaStage::kWhite.WithAlpha(0));
    co_await selectGachaController->Choose();
    // From here on the show is about the picked card alone.
    cardIdList = {DataManager::select_gacha_info().selectCardId};
  } else {
    SceneManager::Instance()->FadeCurtainOut();
  }
  co_await Opening();
  for (std::size_t place = 0; place < cardIdList.size(); ++place) co_await PresentCard(place);
  co_await Ending();

  if (gachaAnimationEffectCallback) {
    if (!music_before.empty()) AudioManager::Instance()->PlayBgm(music_before);
    After(0, *gachaAnimationEffectCallback);
    Node().Destroy();
  } else if (mode == Mode::SelectFromTitle) {
    // Ending has left the screen black, so the result is set up behind it and then uncovered.
    selectGachaController->ShowResult();
    stage->FadeWhite(0, kClosingFade);
  } else {
    SceneManager::Instance()->LoadScene("Home");
  }
}

// The result of an earlier draw may still wait for its window.
void GachaAnimationController::TakeCards() {
  // Cards of a purchase go first, then a select draw, then the result of a draw. If there are none
  // at all, the mode stays EffectOnly with an empty list, and the show passes without a card.
  mode = Mode::EffectOnly;
  cardIdList = DataManager::item_shop_result_cards().GetCardList();
  // Emptied once taken, so that the next show does not present the same purchase again.
  DataManager::item_shop_result_cards().ResetCardList();
  if (!cardIdList.empty()) return;
  const SelectGachaInfo& choice = DataManager::select_gacha_info();
  if (choice.isSelectGacha) {
    mode = choice.scene == SelectGachaInfo::Scene::Title ? Mode::SelectFromTitle : Mode::Select;
    cardIdList = choice.cardIdList;
  } else if (!DataManager::gacha_info().result.empty()) {
    mode = Mode::Draw;
    cardIdList = DataManager::gacha_info().result;
  }
}

// Straight from the login no home answer has brought the tables.
Routine GachaAnimationController::LoadTablesAnew() {
  // The stored file goes first, so that the loading below cannot fall back on it.
  ResourceManager::DeleteFile(Util::GetMasterDataFileName());
  const bool has_tables = co_await Called(
      [](Callback<> loaded, Callback<> failed) { Service<MasterData>().LoadMasterData(loaded, failed); });
  // The condition never comes true, so Run halts here and does not go on to Preload, which reads
  // the tables.
  if (!has_tables) co_await Until([] { return false; });  // a dialog leads to the title
  co_await Called([](Callback<> loaded) {
    ResourceManager::Instance()->LoadSpritesbyList(
        {"rarity", "card_icon", "tokusei_icon_spr", "card_illust_fr_name", "card_icon_second"}, loaded,
        /*permanent=*/true);
  });
}

Routine GachaAnimationController::Preload() {
  using enum ResourceManager::FileType;
  const Ref<ResourceManager> resources = ResourceManager::Instance();
  std::vector<ResourceManager::Entry> files;
  for (const CardId id : cardIdList) {
    const CharacterCardTable::Info& card = CardRow(id);
    const std::string movie = GachaCardAnimation::MovieName(id), effect = GachaCardAnimation::EffectName(id);
    files.push_back({GachaCardAnimation::IllustName(id), Sprite});
    // The same condition as for stepping out of the frame in GachaCardAnimation: an SSR that is
    // not a film.
    if (card.rarity == Rarity::ssr && card.cardVisualType != CardVisualType::Animation)
      files.push_back({GachaCardAnimation::CutoutName(id), Sprite});
    // A film that is already there is neither fetched nor noted. The noted ones are deleted in
    // Ending, so files from before the show stay.
    if (card.cardVisualType == CardVisualType::Animation && !ResourceManager::CheckFile(movie))
      files.push_back({cardMovieList.emplace_back(movie), Script});
    // Likewise, an effect that was loaded before is left out and so is not unloaded at the end.
    if (card.cardVisualType == CardVisualType::Effect && !resources->CheckSpriteIsLoad(effect))
      files.push_back({cardEffectList.emplace_back(effect), Sprite});
  }
  for (const char* sound : GachaStage::SoundNames()) files.push_back({sound, Object});
  co_await Called([&](Callback<> loaded) { resources->LoadMultipleByList(std::move(files), loaded); });
}

// Null matches no layer and so hides them all. The camera goes back to its default size, lest the
// zoom of one act carry over into the next.
void GachaAnimationController::ShowAct(const Component* act) {
  for (const Ref<Object>& layer : view->Children()) layer->SetActive(act && &*layer == &act->Node());
  stage->SetCamera(stage->DefaultSize());
}

Routine GachaAnimationController::Opening() {
  std::vector<Rarity> rarities;
  for (const CardId id : cardIdList) rarities.push_back(CardRow(id).rarity);
  if (mode == Mode::Draw) {
    // The patterns are filled for a draw only; PresentCard reads the promotions under the same
    // condition.
    patterns = ShowPatterns::Draw(rarities, Service<Random>());
    ShowAct(&*gachaElevatorAnimationController);
    co_await gachaElevatorAnimationController->ElevatorAnimation(patterns.is_night, patterns.sekiban);
  } else if (mode == Mode::EffectOnly && std::ranges::count(rarities, Rarity::ssr) > 0) {
    ShowAct(&*gachaItemShopBuyAnimation);
    co_await gachaItemShopBuyAnimation->Play();
  }
  stage->skipButtonObj->SetActive(true);
}

Routine GachaAnimationController::PresentCard(std::size_t place) {
  // A copy, since it is used across several waits.
  const CharacterCardTable::Info card = CardRow(cardIdList[place]);
  const std::vector<bool>& marks = DataManager::gacha_info().result_new;
  // Purchases and choices from the title are compared with the album, the others take the marks of
  // the answer. A place beyond the marks counts as not new: with 2 marks, the third card gets
  // none.
  const bool is_new = mode == Mode::EffectOnly || mode == Mode::SelectFromTitle
                          ? !DataManager::user_card_album().HasKyara(cardIdList[place])
                          : place < marks.size() && marks[place];
  // Before the test below, so that the voice of the last card ends even if this one is passed
  // over.
  gachaTextController->StopVoice();
  if (!stage->BeginCard(card.rarity, is_new)) co_return;

  ShowAct(&*gachaRareAnimationController);
  co_await gachaRareAnimationController->StartRareAnimation(
      card, mode == Mode::Draw ? patterns.promotions[place] : Promotion::Normal);
  stage->EndStage();
  // N and R have no spoken line, and a skip leaves it out for the others as well.
  if (!stage->isSkip() && (card.rarity == Rarity::sr || card.rarity == Rarity::ssr)) {
    ShowAct(&*gachaTextController);
    co_await gachaTextController->StartSpecialRarityAnimation(card);
  }

  // The film and effects of the card before must go first, or ShownPicture could return the old
  // film.
  gachaCardAnimation->Clear();
  ShowAct(&*gachaCardAnimation);
  co_await gachaCardAnimation->StartCardAnimation(card, is_new);
  // The card stands until a skip; the button action is then removed, so that it does not reach
  // into the next card.
  stage->LetTapSkip();
  while (!stage->isSkip()) co_await NextFrame();
  stage->RemoveScreenButtonAction();
}

Routine GachaAnimationController::Ending() {
  gachaTextController->StopVoice();
  stage->skipButtonObj->SetActive(false);
  // After a skip the screen may be white, and what is behind it is not meant to be seen.
  stage->SetWhite(stage->WhiteBg->Alpha() > 0 ? stage->WhiteBg->GetColor() : GachaStage::kBlack.WithAlpha(0));
  // The card is cleared after this fade, so it is not seen to vanish.
  co_await TintTo(stage->WhiteBg, GachaStage::kBlack, kClosingFade);
  gachaCardAnimation->Clear();
  ShowAct(nullptr);
  // Not earlier: PresentCard tells new cards by their absence from the album.
  if (mode == Mode::EffectOnly) DataManager::my_card().UpdateCardAlbum();
  for (const std::string& movie : cardMovieList) ResourceManager::DeleteFile(movie);
  ResourceManager::Instance()->UnloadResource(cardEffectList);
}

}  // namespace velumen
