#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/model/IkuseiTexts.h"
#include "game/training/places/dance/DanceDataManager.h"
#include "game/training/places/kit/PlaceFaces.h"
#include "game/training/places/kit/PlacePresenter.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {
namespace {

std::string DanceName(ParamType dance) {
  constexpr const char* kNames[] = {"PASSION", "HAPPY", "RELAX", "COOL", "PRIDE"};
  return Localized(std::string("IKUSEI_DATA_DANCE_DATA_DANCE_NAME_") + kNames[ToInt(dance) - 1]);
}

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
    const ParamType dance = run.GetSelectedDance();
    Flow().Save();  // a restart must not draw another
    const Ref<Object> stage = panel->Node().Child("stage");
    stage->Child("danceSheet/descText")
        ->Find<Label>()
        ->SetText(Localized("IKUSEI_SPECIAL_COMMAND_DANCING_DESC",
                            GetDanceNameColorFormat(dance) + DanceName(dance) + "</color>"));
    stage->Child("danceSheet/lessonIcon")
        ->Find<Image>()
        ->SetSprite(IkuseiUtil::LessonPicture("lesson_", dance));
    panel->SetGauge(run.KeepBackNum(), DanceDataManager::kMostKeepBacks);
    SetAvailable(*panel->mainButton, run.CanDancing());
    panel->secondButton->Node().SetActive(run.CanKeepBack());
    OpenTerminal(panel);
    ShowFaces(*stage).Dance();
  }

  /// The partners, each character once, and others who happen by. Those are not drawn with the run's dice.
  PlaceFaces& ShowFaces(const Object& below) {
    OrderedMap<CharaId, std::pair<bool, bool>> dancers;  // has a cold, is grown up
    for (const PartnerType partner : data->GetPartnerTypeList()) {
      const CharaId chara = data->GetPartnerCharacterCharaId(partner);
      dancers.try_emplace(chara, data->HasPartnerCold(partner), false);
      dancers[chara].second |= data->GetPartnerCharacterIsAdult(partner);
    }
    while (dancers.size() < IkuseiDefine::PartnerCharacterTypeNum) {
      const CharaId chara{random.Range(1, IkuseiDefine::MainCharaNum + 1)};
      if (chara != data->MainCharacterCharaId()) dancers.try_emplace(chara, false, false);
    }
    std::vector<std::string> icons;
    for (const auto& [chara, looks] : dancers)
      icons.push_back(IkuseiUtil::GetFaceIcon(chara, looks.first, looks.second));
    PlaceFaces& row = *below.FindBelow<PlaceFaces>();
    row.Show(icons);
    return row;
  }

  Task ExecSpecialCommandProcessOnNotice(NoticeInfo notice) override {
    view->ClearBottomArea();
    ShowMainCharacter();
    if (notice.value1 == DanceDataManager::kKeepBackCutIn) {
      ShowFaces(keepBackCutIn->Node());
      co_await keepBackCutIn->Show(
          {.title = Localized("PLACE_DANCE_KEEP_BACK"),
           .text = Localized("IKUSEI_SPECIAL_COMMAND_DANCE_CUTIN_KEEP_TEXT", data->MainCharacterName()),
           .sound = IkuseiSoundManager::SENameDanceHold});
      co_return;
    }
    constexpr const char* kSizes[] = {"BIG", "MIDDLE", "SMALL"};
    const int size = notice.value2 - 1;
    const ParamType dance{notice.value3};
    // Three rows of notes, of which a smaller dance has fewer.
    const Ref<Object> notes = cutIn->Node().FindBelow<PlaceFaces>()->Node().Parent()->Child("notes");
    for (int row = 0; row < std::ssize(kSizes); ++row) notes->Child(row)->SetActive(row >= size);
    ShowFaces(cutIn->Node()).Dance();
    // The lessons' colours are too pale for the lit band.
    const std::string color = std::string("<color=") + IkuseiUtil::RedTextColor + ">";
    co_await cutIn->Show(
        {.title = Localized("IKUSEI_SPECIAL_COMMAND_DANCING_TEXT", data->MainCharacterName(), color,
                            DanceName(dance)),
         .text = Localized(std::string("IKUSEI_SPECIAL_COMMAND_DANCING_") + kSizes[size] + "_TEXT"),
         .sound = IkuseiSoundManager::SENameDanceStart});
  }

  Ref<PlaceButton> specialButton;
  Ref<PlacePanel> panel;
  Ref<PlaceCutIn> keepBackCutIn, cutIn;
  Random random;
};

const RegisterPresenter<DancePresenter> registered(SpecialCommandId::Dance);

}  // namespace
}  // namespace velumen::Ikusei
