/*
 * Lets the player try out scenario cards before one is taken. The card on show is kept as
 * `dummyScenarioCardRowId` in the party data, apart from the real scenario card: a tap on the list
 * changes only the preview, and OK stores it and sends the party. Init() has to come before
 * Open(), as it sets the first preview and wires the list. The window doesn't destroy itself but
 * leaves that to the callbacks it was given.
 */
#include "game/training/prep/party/ScenarioCardSelectWindow.h"

#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/cards/detail/PartnerKyaraShosaiWin.h"
#include "game/cards/list/IkuseiCardListView.h"
#include "game/cards/rules/CardRules.h"
#include "game/core/tutorial/TutorialRoute.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/data/tables/training/IkuCharaTables.h"
#include "game/resources/characters/Live2DControllerQx.h"
#include "game/resources/characters/Live2DManager.h"
#include "game/resources/characters/Live2dPositionController.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/training/prep/party/IkuseiPartyEditView.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<ScenarioCardSelectWindow> registered;

/// What stands between 【 and 】; all of a name that has no such title.
std::string_view TitleOfCard(std::string_view name) {
  constexpr std::string_view kOpen = "【";
  // "【Moon】Aki" gives "Moon". Without an opening bracket `open` is npos, the second search then
  // fails too, and the whole name is returned. The bracket takes several bytes in UTF-8, so its
  // size is added and not 1.
  const std::size_t open = name.find(kOpen), close = name.find("】", open);
  return close == name.npos ? name : name.substr(open + kOpen.size(), close - open - kOpen.size());
}

}  // namespace

void ScenarioCardSelectWindow::Init(Callback<> chosen, Callback<> backCallback) {
  okCallback = std::move(chosen);
  // The preview is set before the list is wired, so the list can already find the chosen card in
  // the party data.
  Preview(IkuData().scenarioCardRowId);
  cardAllView->Init({this, &ScenarioCardSelectWindow::ClickCard},
                    {this, &ScenarioCardSelectWindow::LongClickCard}, std::move(backCallback), false, {},
                    true);
}

void ScenarioCardSelectWindow::Open(Callback<> callback) { cardAllView->Open(std::move(callback)); }

void ScenarioCardSelectWindow::Preview(int rowId) {
  // Stored before the figure is requested, because the callback below compares its own card with
  // this id.
  IkuData().SetDummyScenarioCard(rowId);
  const auto card = IkuData().GetMyCardInfo(rowId);
  const CharacterCardTable::Info& row = DataManager::character_card_table().GetInfo(card->card_id);
  // The old figure goes before the early return, so that an empty choice doesn't leave the former
  // card's figure standing.
  if (live2d) live2d->Node().Destroy();
  if (row.id == CardId::none) return;

  const std::vector<int> params = CardRules::StartParameters(*card);
  // Goes only as far as both lists reach, so a difference in their lengths does no harm.
  for (std::size_t i = 0; i < std::min(params.size(), parameterTexts.size()); ++i) {
    parameterTexts[i]->SetText(std::to_string(params[i]));
    // With 90, 70 and 80 the colours are amber, creamSoft and cream. The highest is tested first,
    // so equal values all turn amber.
    parameterTexts[i]->SetColor(StyleColor(params[i] == std::ranges::max(params)   ? "amber"
                                           : params[i] == std::ranges::min(params) ? "creamSoft"
                                                                                   : "cream"));
  }
  cardTextName->SetText(TitleOfCard(row.name));
  cardRarity->SetSprite(Util::Named("card_stars_", row.rarity));
  characterTextName->SetText(DataManager::chara_info_table().GetCharaInfo(row.chara_id).chara_name);
  // Countries count from 1 and the pictures from 0: country 3 takes backdrops[2]. A value outside
  // the list, such as 0, which gives -1, takes the first picture.
  const int country = ToInt(row.kuni) - 1;
  ShowPicture(backdrop, backdrops[country >= 0 && country < std::ssize(backdrops) ? country : 0]);

  ResourceManager::Instance()->GetObject(
      row.live2d_name, {this, [this, row, rowId] {
                          using namespace Live2dPositionController;
                          // Loading takes time, and another card may be on show by now. If 5 is
                          // tapped and then 8, the late figure of 5 is dropped. If 5, 8 and 5 are
                          // tapped, two requests for 5 can come back, and the second finds a
                          // figure already standing.
                          if (rowId != IkuData().dummyScenarioCardRowId || live2d) return;
                          live2d = Live2DManager::Instance()->GenerateLive2D(
                              row.live2d_name, live2dParent,
                              {GetKyaraXPos(row.chara_id, row.adult_flag, ScenarioCardName),
                               GetKyaraYPos(row.chara_id, row.adult_flag, ScenarioCardName)},
                              Live2DScene::scenarioCardSelect);
                          // No figure may have come of it, and then there is nothing to animate.
                          if (!live2d) return;
                          const auto& pose = DataManager::iku_chara_motion_table().GetInfo(
                              row.chara_id, 100, ConditionType::Good, row.adult_flag);
                          live2d->PlayAnimation(pose.motion);
                          live2d->Fade(1, 0.25f);
                        }});
}

void ScenarioCardSelectWindow::ClickCard(IkuseiCardInfo row) {
  // A second tap on the previewed card has nothing to change. In the first run it still counts,
  // because the tutorial waits for a tap and the card may already be on show.
  const bool is_previewed = row.rowId == IkuData().dummyScenarioCardRowId;
  if (row.rowId == CardCopy::kNoRow || (is_previewed && !TutorialUtil::IsPreparingFirstRun())) return;
  // Tested before the preview changes, so a banned card never becomes the one that OK would take.
  if (IkuData().NeedCheckWindowBanCard(row.rowId))
    return ShowOkNotice(NameOfPartyCard(row.rowId) +
                        Localized("HOME_GAME_IKUSEI_CARD_SELECT_BANNED_MESSAGE"));
  if (!is_previewed) Preview(row.rowId);
  cardAllView->RedrawContentLoop(false);

  const Ref<MiniTutorialController> tutorial = MiniTutorialController::Instance();
  if (!TutorialUtil::IsPreparingFirstRun() || !tutorial) return;
  std::vector<std::string> forms;
  for (const MissionCharaId id : IkuData().GetTutorialScenarioMissionCharacters())
    forms.push_back(MiniKyaraFile(id));
  // The characters of the next step are loaded before the guide moves on. Several taps can start
  // several loads, so each remembers the step it began in: the first to finish moves the guide on,
  // and the others find another index and do nothing.
  ResourceManager::Instance()->LoadObjectbyList(forms, {tutorial, [tutorial, step = tutorial->Index()] {
                                                          if (tutorial->Index() == step)
                                                            tutorial->SkipToNextPass();
                                                        }});
}

void ScenarioCardSelectWindow::LongClickCard(IkuseiCardInfo row) {
  constexpr int kAboveTutorials = 151;
  // Details are shown for own cards only, whose row ids are positive.
  if (row.rowId < 1) return;
  const auto details =
      IkuData().ShowShosai(row.rowId, {this, [this] { cardAllView->RedrawContentLoop(false); }});
  // In the first run the details are raised to the layer above the tutorial, which would otherwise
  // cover them.
  if (details && TutorialUtil::IsPreparingFirstRun()) details->ChangeCanvasLayer(kAboveTutorials);
}

// The question concerns the previewed card, and Confirm() reads the same id again once the player
// has agreed.
void ScenarioCardSelectWindow::OnClickOk() {
  AskIfInAnotherParty(IkuData().dummyScenarioCardRowId, {this, &ScenarioCardSelectWindow::Confirm});
}

void ScenarioCardSelectWindow::Confirm() {
  IkuData().SetScenarioCard(IkuData().dummyScenarioCardRowId, false);
  // The preview stays until the server has agreed, for OK may have to be pressed again.
  const Callback<> done{this, [this] {
                          IkuData().SetDummyScenarioCard(0);
                          // A copy of the callback is called, because it may destroy this window
                          // and with it the member `okCallback` while the call is still running.
                          Callback<>{okCallback}();
                        }};
  // If the call returns false, `done` is run here, so the window is also left when no answer is to
  // be awaited.
  if (!IkuData().CallPartyUpdateApi(done)) done();
}

}  // namespace velumen
