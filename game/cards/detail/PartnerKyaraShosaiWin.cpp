/*
 * Fills and runs the window on one card. ShowCardShosai turns the request into a card id, makes
 * the window over the overlay and calls Init, which settles whether the card is held or only
 * described, fills the pages and marks, and queues the pictures. The owner's buttons change the
 * player's card data first and then redraw the marks from it. Unsent changes are posted in
 * SendAndLeave, which closing and the way to the voice player share.
 */
#include "game/cards/detail/PartnerKyaraShosaiWin.h"

#include "engine/draw/Canvas.h"
#include "engine/text/Label.h"
#include "game/cards/cells/CardFace.h"
#include "game/cards/cells/CardIllustration.h"
#include "game/cards/detail/CardDetailPages.h"
#include "game/cards/detail/PartnerCardPinch.h"
#include "game/cards/detail/PartnerKyaraSeichoWin.h"
#include "game/cards/rules/CardRules.h"
#include "game/core/endpoints/CardEndpoints.h"
#include "game/core/endpoints/HouseEndpoints.h"
#include "game/core/endpoints/ProfileEndpoints.h"
#include "game/core/requests/Posted.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/Overlay.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/house/PhonographData.h"
#include "game/data/player/house/PhonographVoiceInfo.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/resources/characters/PartnerArt.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/buttons/TouchBlock.h"
#include "game/ui/dialogs/ReleaseConditionWin.h"

namespace velumen {
namespace {

const Registered<PartnerKyaraShosaiWin> registered;
// Ties the shared event to the opener, so a screen that knows only SharedWindows can still bring
// up this window.
const SharedWindows::Listener listener([](SharedWindows& all) {
  all.ShowCardShosai.Add(&all, DataManager::ShowCardShosai);
});

/// Gives back, when its object goes, what was loaded for it alone: a player looks through many cards, and
/// each has a large picture and perhaps a film.
class BorrowedFiles : public Component {
 public:
  void OnDestroy() override {
    if (const Ref<ResourceManager> resources = ResourceManager::Instance())
      resources->UnloadResource(pictures);
    if (!film.empty()) ResourceManager::DeleteFile(film);
  }

  // Holds only what LoadPictures found missing, so a picture or film that was there before this
  // window stays after it.
  std::vector<std::string> pictures;
  std::string film;
};

}  // namespace

Ref<PartnerKyaraShosaiWin> DataManager::ShowCardShosai(const SharedWindows::CardRequest& request) {
  // With `card_id` none the request means a held card, found by `row_id`; otherwise the card is
  // described by its values and `row_id` is not read.
  const bool is_held = request.card_id == CardId::none;
  const CardId id = is_held ? my_card().GetCardInfo(request.row_id)->card_id : request.card_id;
  // An id without a table row yields an entry whose id is none. Callers must expect null.
  if (character_card_table().GetInfo(id).id == CardId::none)
    return nullptr;  // newer than the tables, or gone
  const auto window = Instantiate<PartnerKyaraShosaiWin>(Overlay());
  window->Init(request);
  return window;
}

void PartnerKyaraShosaiWin::Init(const SharedWindows::CardRequest& request) {
  const bool is_held = request.card_id == CardId::none;
  // The marks are read from this object again after each button, so for a held card it has to be
  // the entry that the buttons change. A described card is built anew from its exp and limit
  // breaks.
  card_info = is_held ? DataManager::my_card().GetCardInfo(request.row_id)
                      : std::make_shared<CardCopy>(
                            CardRules::CardOfValues(request.card_id, request.exp, request.limit_break_count));
  update_callback = request.updated;
  // Wider than `is_held`: a described card can be the player's own for the film and the viewer,
  // but the owner's buttons need a row and so follow `is_held`.
  is_selfcard = is_held || request.is_own;
  is_title = request.from_title;

  const CharacterCardTable::Info& row = DataManager::character_card_table().GetInfo(card_info->card_id);
  CardTitle->SetText(row.name);
  // `show_story` counts only for a held card; a described one passes the opposite of `is_default`
  // instead.
  pages->Show(*card_info, request.is_default, is_held ? request.show_story : !request.is_default, &Node());
  SelfCardButtons->SetActive(is_held);
  phonographButton->SetActive(row.chara_id != CharaId::sage);
  // The mask only shows the state; ClickMagicalHouse tests the tutorial again when tapped.
  phonographMask->SetActive(TutorialUtil::NeedKobetsuTutorial(KobetsuType::phonograph));
  ShowMarks();
  LoadPictures();
  Present();
}

void PartnerKyaraShosaiWin::LoadPictures() {
  using enum ResourceManager::FileType;
  const Ref<ResourceManager> resources = ResourceManager::Instance();
  const PartnerArt art = PartnerArt::OfCard(card_info->card_id);
  // Sits on the window's own node and goes with it, so no way of closing has to clean up.
  const Ref<BorrowedFiles> borrowed = Node().Add<BorrowedFiles>();
  std::vector<ResourceManager::Entry> files;
  for (const std::string& picture : {art.still, art.effect}) {
    if (picture.empty() || resources->CheckSpriteIsLoad(picture)) continue;
    borrowed->pictures.push_back(picture);
    files.push_back({picture, Sprite});
  }
  // The film is fetched only for the player's own card, and only if it is not on file yet.
  if (is_selfcard && !art.film.empty() && !ResourceManager::CheckFile(art.film)) {
    borrowed->film = art.film;
    files.push_back({art.film, Script});
  }
  // The list goes off even when it is empty, because the illustration is drawn from this callback
  // alone.
  resources->LoadMultipleByList(std::move(files), {this, [this] { illustration->Show(card_info->card_id); }});
}

void PartnerKyaraShosaiWin::ChangeCanvasLayer(int value) { Node().Find<Canvas>()->SetOrderNumber(value); }

Routine PartnerKyaraShosaiWin::SendAndLeave(Callback<> closeEnd) {
  // A second close of a dismissed window ends here, without running either callback again.
  if (IsDismissed()) co_return;
  // Opened from the title, or with no changed rows, the window closes without a request.
  if (!is_title && !DataManager::my_card().changed_card_rowids.empty()) {
    const TouchBlock block;
    if (!co_await Posted(TrainingPartyUpdateApi())) co_return;
  }
  // The opener refreshes before the window goes; `closeEnd` comes last, so it may load another
  // scene.
  update_callback();
  Dismiss();
  closeEnd();
}

// ---- The owner's buttons ----

void PartnerKyaraShosaiWin::ShowMarks() {
  const CardRoles roles = CardRoles::Of(*card_info);
  lock_img->SetTab(roles.locked);
  favorite_img->SetTab(roles.favorite);
  friend_img->SetTab(roles.lent);
  home_img->SetTab(roles.home);
  seicho_new_mark->SetActive(CardRules::HasUnseenGrowth(*card_info));
}

void PartnerKyaraShosaiWin::ClickLock() {
  // Both flags are passed each time, so the one that was not tapped goes in unchanged: favourite
  // and unlocked becomes favourite and locked.
  DataManager::my_card().UpdateFavoriteLock(card_info->row_id, card_info->favorite, !card_info->lock_);
  ShowMarks();
}

void PartnerKyaraShosaiWin::ClickFavorite() {
  DataManager::my_card().UpdateFavoriteLock(card_info->row_id, !card_info->favorite, card_info->lock_);
  ShowMarks();
}

void PartnerKyaraShosaiWin::ClickFriend() {
  // Unlike the lock, this is no toggle: a tap on the card already lent changes nothing, and the
  // same holds for home.
  if (!CardRoles::Of(*card_info).lent) DataManager::my_card().SetForFriend(card_info->row_id);
  ShowMarks();
}

void PartnerKyaraShosaiWin::ClickHome() {
  if (!CardRoles::Of(*card_info).home) DataManager::my_card().SetHomeRowId(card_info->row_id);
  ShowMarks();
}

void PartnerKyaraShosaiWin::ClickMagicalHouse() {
  // The release comes before the tutorial, so until then the player gets the timed message
  // whatever the tutorial's state.
  if (!PhonographVoiceInfo::IsRelease()) return PhonographVoiceInfo::OpenTimedReleaseErrorWin();
  if (DataManager::wizards_house_info().GetIsTutorial() ||
      TutorialUtil::NeedKobetsuTutorial(KobetsuType::phonograph))
    return ReleaseConditionWin::OpenPhonographConditionWin();
  Start(GoToVoicePlayer());
}

Routine PartnerKyaraShosaiWin::GoToVoicePlayer() {
  // Lives until the routine ends, so touches stay blocked through all the posts.
  const TouchBlock block;
  if (!co_await Posted(WizardsHouseInfoAPI())) co_return;
  if (!co_await Posted(WizardRoomInfoAPI())) co_return;
  // Read after both answers, so the background posted back is the one held at that moment.
  const BackgroundId background = DataManager::main_info().phonograph_background_id;
  if (!co_await Posted(ProfileUpdateApi(background, card_info->row_id, PhonographId::none))) co_return;
  // The scene change is handed on as `closeEnd`: unsent locks and roles are posted first, and if
  // that fails the player stays here.
  co_await SendAndLeave({this, [] {
                           DataManager::phonographData().isResize = false;
                           DataManager::homeScreenDisplayInfo().ResetScreenName();
                           SceneManager::Instance()->LoadScene("WizardRoomMap");
                         }});
}

// ---- What opens over it ----

void PartnerKyaraShosaiWin::ClickCardPinch() {
  Instantiate<PartnerCardPinch>(&Node())->Init(card_info->card_id, is_selfcard);
}

void PartnerKyaraShosaiWin::OpenSeichoList() {
  // The growth window may change what counts as unseen, so the marks are drawn again through this
  // callback.
  PartnerKyaraSeichoWin::OpenFor(*card_info, &Node(), {this, &PartnerKyaraShosaiWin::ShowMarks});
}

}  // namespace velumen
