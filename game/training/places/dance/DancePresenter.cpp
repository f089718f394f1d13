/*
 * Shows the passion gauge, the panel where a dance is started or held back, and a cut-in for
 * either. The special button opens the panel and spends nothing; the panel's buttons run the
 * manager's commands. Their notices come back here, where the first value tells a hold from a
 * dance, and for a dance the next two carry its size and parameter.
 */
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/model/IkuseiTexts.h"
#include "game/training/places/dance/DanceViews.h"
#include "game/training/places/kit/PlacePresenter.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {
namespace {

// Needs a real dance: its code minus 1 is the index, so the names must stay in ParamType's order.
std::string DanceName(ParamType dance) {
  constexpr const char* kNames[] = {"PASSION", "HAPPY", "RELAX", "COOL", "PRIDE"};
  return Localized(std::string("IKUSEI_DATA_DANCE_DATA_DANCE_NAME_") + kNames[ToInt(dance) - 1]);
}

// Gives only the opening tag; the caller adds the closing one.
std::string GetDanceNameColorFormat(ParamType dance) {
  return IkuseiUtil::GetColorFormatFromHexCode(IkuseiUtil::ParamTextColorHexCode(dance));
}

class DancePresenter : public PlacePresenter<DanceDataManager> {
  void InitializeSpecialCommandViews() override {
    specialButton = AddButton("DanceActionButton", {this, &DancePresenter::OnClickSpecialButton});
    panel = AddPanel("DanceTerminal");
    keepBackCutIn = AddCutIn("DanceKeepBackCutIn");
    cutIn = AddCutIn("DanceCutIn");
    panel->mainButton->OnClick.Add(this, [this] { Command([this] { return specialData().Dance(); }); });
    panel->secondButton->OnClick.Add(this, [this] { Command([this] { return specialData().KeepBack(); }); });
  }

  void RefreshPlace() override {
    const int passion = specialData().PassionPoint();
    const bool is_full = passion == DanceDataManager::kMaxPassion;
    specialButton->SetGauge(static_cast<float>(passion) / DanceDataManager::kMaxPassion);
    specialButton->SetReady(is_full);
    if (!is_full) view->actionButtons->SetUnableButton(CommandType::Special);
  }

  void OnClickSpecialButton() {
    DanceDataManager& run = specialData();
    // The draw changes the run, and the same dance stays on offer however often the panel is
    // opened.
    const ParamType dance = run.GetSelectedDance();
    Flow().Save();  // a restart must not draw another
    panel->Node().Find<DanceTerminal>()->Show(
        Localized("IKUSEI_SPECIAL_COMMAND_DANCING_DESC",
                  GetDanceNameColorFormat(dance) + DanceName(dance) + "</color>"),
        dance, GetFaceIcons());
    panel->Node().Find<DanceTerminal>()->Warn(RiskOfInjury());
    panel->SetGauge(run.KeepBackNum(), DanceDataManager::kMostKeepBacks);
    // Too little stamina for even a Small dance makes this button unavailable, while holding back
    // depends only on the count of holds.
    SetAvailable(*panel->mainButton, run.CanDancing());
    ShowCost(*panel->mainButton, run.DanceCost());
    ShowCost(*panel->secondButton, run.KeepBackCost());
    panel->ShowButtons(true, run.CanKeepBack());
    OpenTerminal(panel);
  }

  /// Below which stamina a dance may hurt, if he has less; empty if he is fit.
  std::string RiskOfInjury() const {
    using enum DanceDataManager::DanceType;
    const DanceDataManager& run = specialData();
    // The bound named is that of the next larger size: with bounds of 60 and 40, stamina 50 warns
    // of 60 and stamina 30 of 40.
    switch (run.SizeAt(run.Stamina())) {
      case Big:
        return "";
      case Middle:
        return Localized("PLACE_DANCE_MAY_HURT", run.StaminaOf(Big));
      default:
        return Localized("PLACE_DANCE_HURTS", run.StaminaOf(Middle));
    }
  }

  /// The partners, each character once, and others who happen by. Those are not drawn with the run's dice.
  std::vector<std::string> GetFaceIcons() {
    OrderedMap<CharaId, std::pair<bool, bool>> dancers;  // has a cold, is grown up
    for (const PartnerType partner : data->GetPartnerTypeList()) {
      const CharaId chara = data->GetPartnerCharacterCharaId(partner);
      // Two partners may be one character: the first decides about the cold, while one grown-up
      // partner is enough for the grown-up face.
      dancers.try_emplace(chara, data->HasPartnerCold(partner), false);
      dancers[chara].second |= data->GetPartnerCharacterIsAdult(partner);
    }
    // A repeated character or the main one adds nothing, so the loop draws on until enough
    // different ones are in. Strangers are new at each call and may differ between panel and
    // cut-in.
    while (dancers.size() < IkuseiDefine::PartnerCharacterTypeNum) {
      const CharaId chara{random.Range(1, IkuseiDefine::MainCharaNum + 1)};
      if (chara != data->MainCharacterCharaId()) dancers.try_emplace(chara, false, false);
    }
    std::vector<std::string> icons;
    for (const auto& [chara, looks] : dancers)
      icons.push_back(IkuseiUtil::GetFaceIcon(chara, looks.first, looks.second));
    return icons;
  }

  Task ExecSpecialCommandProcessOnNotice(NoticeInfo notice) override {
    view->ClearBottomArea();
    ShowMainCharacter();
    // A dance sends such a notice on each of its turns, so its cut-in plays every turn.
    if (notice.value1 == DanceDataManager::kKeepBackCutIn) {
      keepBackCutIn->Node().Find<DanceKeepBackCutIn>()->Play(GetFaceIcons());
      co_await keepBackCutIn->Show(
          {.title = Localized("PLACE_DANCE_KEEP_BACK"),
           .text = Localized("IKUSEI_SPECIAL_COMMAND_DANCE_CUTIN_KEEP_TEXT", data->MainCharacterName()),
           .sound = IkuseiSoundManager::SENameDanceHold});
      co_return;
    }
    constexpr const char* kSizes[] = {"BIG", "MIDDLE", "SMALL"};
    // DanceType starts at 1: Middle, 2, gives index 1 and so the MIDDLE text and variant.
    const int size = notice.value2 - 1;
    const ParamType dance{notice.value3};
    cutIn->Node().Find<DanceCutIn>()->Play(DanceDataManager::DanceType{notice.value2}, GetFaceIcons());
    // The lessons' colours are too pale for the lit band.
    const std::string color = std::string("<color=") + IkuseiUtil::RedTextColor + ">";
    co_await cutIn->Show(
        {.title = Localized("IKUSEI_SPECIAL_COMMAND_DANCING_TEXT", data->MainCharacterName(), color,
                            DanceName(dance)),
         .text = Localized(std::string("IKUSEI_SPECIAL_COMMAND_DANCING_") + kSizes[size] + "_TEXT"),
         .sound = IkuseiSoundManager::SENameDanceStart,
         .variant = kSizes[size]});
  }

  Ref<PlaceButton> specialButton;
  Ref<PlacePanel> panel;
  Ref<PlaceCutIn> keepBackCutIn, cutIn;
  // Using the run's dice for mere looks would shift the results of its later draws.
  Random random;
};

const RegisterPresenter<DancePresenter> registered(SpecialCommandId::Dance);

}  // namespace
}  // namespace velumen::Ikusei
