/*
 * Registers named scenes that put the result views on a stage with sample data. Two helpers build
 * the part result and the final result, and each serves two scenes that differ in the medals, or
 * in what happens once the view stands. Where a mini character appears, one texture is shared
 * between the view that films it and the view that shows it, and callbacks link the two.
 */
#include "engine/draw/Image.h"
#include "engine/draw/Texture.h"
#include "engine/objects/Object.h"
#include "engine/templates/Showing.h"
#include "engine/templates/Template.h"
#include "game/data/RewardInfo.h"
#include "game/data/RewardType.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/training/ResinTable.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/ParamValue.h"
#include "game/training/results/KakuseiHintWindow.h"
#include "game/training/results/MiniCharaView.h"
#include "game/training/results/PartResultView.h"
#include "game/training/results/PartSelectView.h"
#include "game/training/results/ResultBonus.h"
#include "game/training/results/ScenarioResultView.h"
#include "game/training/results/diagrams/ParamDiagram.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/gestures/SwipeButton.h"
#include "game/workbench/SampleGame.h"

namespace velumen::Ikusei {
namespace {

// Serves both the part result scenes and the diagram, which starts from 0.7 of these values.
constexpr ParamValue kShownParams{780, 604, 931, 462, 558};

Ref<MiniCharaView> FilmMinis(Object& stage, const SharedTexture& texture) {
  const auto minis = Instantiate<MiniCharaView>(&stage);
  minis->Initialize(texture);
  return minis;
}

void ShowPartResult(Object& stage, std::vector<MedalId> medals) {
  const auto view = Instantiate<PartResultView>(&stage);
  view->Initialize("伊絲汀", {});
  for (int id = 1; id <= 7; ++id) view->AddCharacteristic(CharacteristicId{id});
  view->Show({kShownParams,
              3975,
              640,
              true,
              DataManager::character_card_table().GetInfo(CardId{14}).name,
              false,
              {},
              medals},
             {});
}

Ref<ScenarioResultView> ShowFinalResult(Object& stage) {
  using enum DropItemType;
  Service<SampleGame>().SkipFirstVisits();
  ShowPicture(stage.AddChild("place")->Add<Image>(), "north_bg_3", PictureSize::Native);
  const SharedTexture texture = Texture::ForCamera(720, 675);
  // The minis view and the result view get the same texture, so what the first films appears in
  // the second.
  const auto minis = FilmMinis(stage, texture);
  const auto view = Instantiate<ScenarioResultView>(&stage);
  // One owned copy gives both the card id to film and the row id for the details, so the two
  // belong to the same mini character.
  const MiniCopy& mini = *DataManager::my_mini().GetAll().at(2);
  const auto item = [](int id, int count) { return RewardInfo{RewardType::item, id, count}; };
  // The gain is next_exp less last_exp, so the rank gauge counts up by 620 from where the player
  // stands.
  const int exp = DataManager::main_info().rank_exp;
  minis->Show(mini.card_id);
  view->Initialize({.onMiniCharaMotion = {minis, &MiniCharaView::PlayMotion}});
  // Three normal and two rare drops match the three normal and two rare items, so no drop goes
  // without a chest. Taken in the order of the drops, the chests hold items 301, 3003, 302, 1 and
  // 2.
  view->Show(texture, mini.card_id,
             {.last_exp = exp,
              .next_exp = exp + 620,
              .scenario_card_exp = 4860,
              .partner_chara_exp = 930,
              .en_count = 2400,
              .normal_items = {item(301, 2), item(3003, 2), item(1, 300)},
              .rare_items = {item(302, 1), item(2, 5)},
              .mini_chara_row_id = mini.row_id},
             {Normal, Normal, Rare, Normal, Rare},
             {view,
              [=] {
                // OK has to start the awakening, and the view and the filmed character are started
                // in the same call so that their clocks agree. The lambda holds its own
                // references, since it runs long after this function has returned.
                view->Start(view->AnimateKakusei());
                minis->Start(minis->AnimateKakusei());
              }},
             {}, {});
  return view;
}

const Showing part_result("PartResultView", [](Object& stage) { ShowPartResult(stage, {}); });
const Showing medals("PartResultMedals",
                     [](Object& stage) { ShowPartResult(stage, {MedalId{1}, MedalId{2}, MedalId{3}}); });

// At rest after 5 s.
const Showing final_result("TrainingResult", [](Object& stage) {
  const auto bonus = Instantiate<ResultBonus>(ShowFinalResult(stage)->GetInfoTransform());
  bonus->ShowScenarioCardBonus(Localized("IKUSEI_PRESENTER_TALK_SCENARIO_RESULT_BONUS"), "+90");
  bonus->ShowPartnerCardBonus(Localized("IKUSEI_PRESENTER_TALK_SCENARIO_RESULT_BONUS"), "+90");
});

// At rest after 7 s.
const Showing awakening("TrainingAwakening", [](Object& stage) {
  // Presses OK as soon as the view is built, without waiting for the gauges and chests, so the
  // scene goes straight on to the awakening.
  ShowFinalResult(stage)->GetOKButtonTransform()->Find<QxButton>()->OnClick.Fire();
});

const Showing hints("KakuseiHintWindow", [](Object& stage) {
  const SharedTexture texture = Texture::ForCamera(720, 675);
  const auto minis = FilmMinis(stage, texture);
  const auto window = Instantiate<KakuseiHintWindow>(&stage);
  // The window does not film anything itself: it asks for a character, or for none, through these
  // two callbacks.
  window->Initialize(texture, {minis, &MiniCharaView::Show}, {minis, &MiniCharaView::Hide});
  // The entries differ in what they tell: a parameter and a characteristic, neither, a parameter
  // alone, or a characteristic alone with None as the parameter.
  window->Show({{MissionCharaId{5}, ParamType::Cool, CharacteristicId{5}},
                {MissionCharaId{4}},
                {MissionCharaId{6}, ParamType::Happy},
                {MissionCharaId{3}, ParamType::None, CharacteristicId{10}},
                {MissionCharaId{2}, ParamType::Pride}});
  // Fires the swipe by itself after 0.3 s, so the scene comes to rest on what follows a swipe and
  // not on the first form.
  After(0.3f, {window, [window] { window->Node().FindBelow<SwipeButton>()->OnSwipe.Fire(); }});
});

const Showing part_select("PartSelectView", [](Object& stage) {
  Instantiate<PartSelectView>(&stage)->Show({IkuPartId{2201}, IkuPartId{2202}}, {"中場", "暗場"},
                                            DataManager::resin_table().GetInfo(ResinId{1}).name, 2, {});
});

const Showing bonus_diagram("ParamBonusDiagram", [](Object& stage) {
  const auto diagram = Instantiate<ParamBonusDiagram>(&stage);
  diagram->Show(kShownParams * 0.7f);
  // The third value starts at 931 * 0.7, about 651.7, so adding the maximum less 651 takes it up
  // to the maximum. The second and fourth gain nothing, which shows changed and unchanged
  // parameters side by side.
  diagram->SetResultParam(kShownParams * 0.7f +
                          ParamValue{200, 0, IkuseiUtil::MaxParamValue() - 651, 0, 120});
});

}  // namespace
}  // namespace velumen::Ikusei
