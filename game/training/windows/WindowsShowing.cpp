/*
 * Sets up named scenes that put the training windows on a stage with fixed sample data. Each
 * Showing pairs a name with a function that receives the stage, makes the component below it,
 * initializes it and opens it in one state. The menu scenes share MakeMenu and differ in the
 * window they open afterwards; the other scenes build their own component. Data tables have to be
 * loaded before a scene runs, since names and items are looked up in them.
 */
#include "engine/Engine.h"
#include "engine/draw/Texture.h"
#include "engine/objects/Object.h"
#include "engine/templates/Showing.h"
#include "engine/templates/Template.h"
#include "game/data/MissionCharaPosition.h"
#include "game/data/ServerClock.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/training/model/ParamValue.h"
#include "game/training/results/MiniCharaView.h"
#include "game/training/results/diagrams/CharacteristicShelf.h"
#include "game/training/windows/CharaInfoView.h"
#include "game/training/windows/DisasterAppearView.h"
#include "game/training/windows/LogView.h"
#include "game/training/windows/SeeView.h"
#include "game/training/windows/TokusyuHintView.h"
#include "game/training/windows/menu/MenuView.h"
#include "game/training/windows/menu/SettingWindow.h"

namespace velumen::Ikusei {
namespace {

// Used by the status window of the menu, the see window and the character panel, so their figures
// can be compared.
constexpr ParamValue kShownParams{380, 604, 531, 262, 458};

// Returns a menu that is filled but has no window open yet; the caller chooses which one to open.
Ref<MenuView> MakeMenu(Object& stage) {
  const auto menu = Instantiate<MenuView>(&stage);
  // The callback for cancelling leads straight back to the menu's own CloseSettingWindow, so the
  // settings can be left without a training screen behind them.
  menu->Initialize(DataManager::character_card_table().GetInfo(CardId{14}).name,
                   DataManager::item_table().GetInfo(ItemID{206}),
                   {ItemInfo::Of(ItemID{101}), ItemInfo::Of(ItemID{102}), ItemInfo::Of(ItemID{109})},
                   {.setting = {.onCancel = {menu, &MenuView::CloseSettingWindow},
                                .getLowestParamType = [] { return ParamType::Cool; }}});
  // One, to agree with the single UnUsed state in the items scene below.
  menu->SetUnUseItemNum(1);
  for (int id = 1; id <= 14; ++id) menu->AddCharacteristic(CharacteristicId{id});
  return menu;
}

// Returns a function that runs later, so the tab is captured by value. The settings are opened
// with isDirect false and give the main window back when they close.
Showing::Open SettingsAt(SettingWindow::TabType tab) {
  return [tab](Object& stage) { MakeMenu(stage)->OpenSettingWindow(SettingInfo::Load(), {}, tab, false); };
}

const Showing menu("TrainingMenu", [](Object& stage) { MakeMenu(stage)->OpenMainWindow(); });
// 2235 is the sum of kShownParams: 380 + 604 + 531 + 262 + 458. With 640 for the traits the total
// reads 2,875.
const Showing score("TrainingMenuScore", [](Object& stage) { MakeMenu(stage)->ShowSocreWindow(2235, 640); });
const Showing party("TrainingMenuParty", [](Object& stage) { MakeMenu(stage)->ShowPartyWindow(false); });
const Showing status("TrainingMenuStatus",
                     [](Object& stage) { MakeMenu(stage)->OpenCharaInfoWindow(kShownParams); });
const Showing items("TrainingMenuItems", [](Object& stage) {
  using enum ItemStateType;
  // The states belong to items 101, 102 and 109 by position, so each look of a row appears once.
  // The first false leaves the event item, 206, shown as in use; the second makes the main window
  // return.
  MakeMenu(stage)->OpenItemWindow(true, {UnUsed, InUse, Used}, false, false);
});
const Showing system_tab("TrainingMenuSettings", SettingsAt(SettingWindow::TabType::System));
const Showing auto_tab("TrainingMenuAuto", SettingsAt(SettingWindow::TabType::Auto));
const Showing skip_tab("TrainingMenuSkip", SettingsAt(SettingWindow::TabType::Skip));
// Opens two windows, the settings at the auto tab and the warning above them.
const Showing warning("TrainingMenuAutoWarning",
                      [](Object& stage) { MakeMenu(stage)->OpenAutoWarningWindow(SettingInfo::Load(), {}); });

const Showing see("SeeView", [](Object& stage) {
  // Both components get this one texture: MiniCharaView draws the character and SeeView displays
  // the result in its image.
  const SharedTexture texture = Texture::ForCamera(720, 675);
  const auto minis = Instantiate<MiniCharaView>(&stage);
  const auto view = Instantiate<SeeView>(&stage);
  minis->Initialize(texture);
  view->Initialize(texture, {.hideMiniChara = {minis, &MiniCharaView::Hide}});
  // Both calls need the same id, or the name and description would belong to another character
  // than the picture.
  view->Open(MissionCharaId{4}, kShownParams);
  minis->Show(MissionCharaId{4});
});

const Showing slides("TokusyuHintView", [](Object& stage) {
  const auto view = Instantiate<TokusyuHintView>(&stage);
  view->Initialize({});
  // Two slides are the fewest with which an arrow appears; at index 0 it is the right one.
  view->Open({"sphelp_1_1", "sphelp_2_1"});
});

const Showing run_log("LogView", [](Object& stage) {
  using enum LogType;
  constexpr char kLongLine[] = "點了安神香爐，休息時多恢復一半的精神，三回合。\n精神少了 15。";
  // Seven entries, each of a different type, so one picture holds every form used here. One of
  // them names a voice file, and the double line carries two ids where the player's line has none.
  Instantiate<LogView>(&stage)->Show({{.type = Description, .text = kLongLine},
                                      {.type = Separator},
                                      {.type = EpisodeTitle, .text = "修行地的插曲", .text2 = "借火的規矩"},
                                      {CharaSpeak,
                                       "伊絲汀",
                                       {1},
                                       "今晚的月亮很好，適合用功。不過茶還熱著，先喝完再說吧。",
                                       "",
                                       "voice_1_dl"},
                                      {PlayerSpeak, "小燈", {}, "那就再喝一杯。"},
                                      {CharaDoubleSpeak, "諾菈、諾恩", {5, 6}, "我們也要。"},
                                      {Monologue, "", {}, "壺裡只剩一杯的份。"}});
});

// Open after 2 s.
const Showing disaster("DisasterAppearView", [](Object& stage) {
  // The end is counted from the server's present time, so 90 minutes are left whenever the scene
  // is run.
  Instantiate<DisasterAppearView>(&stage)->Show(
      {.id = 1,
       .name = "先照之鏡",
       .rank = 2,
       .end_time = DataManager::GetAcutalServerTime().AddMinutes(90),
       .level = 14,
       .pos = MissionCharaPosition::land,
       .yakusai_model_id = 5,
       .butai_info = {.weather = 6, .place = 7}},
      {});
  Engine::Get().Play(1.6);  // the band has unfolded
});

const Showing panel("CharaInfoView", [](Object& stage) {
  const auto view = Instantiate<CharaInfoView>(&stage);
  // The values, the experience and the trait are handed over before Show, so the panel appears
  // already filled.
  view->SetParam(kShownParams);
  view->SetExpParam({.passionVal = 14});
  view->Characteristics().AddCharacteristic(CharacteristicId{1});
  view->ShowOpenButton();
  view->Show(false);
});

}  // namespace
}  // namespace velumen::Ikusei
