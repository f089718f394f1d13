#include "engine/draw/Image.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "game/core/words/Texts.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/places/kit/PlaceFaces.h"
#include "game/training/places/kit/PlacePresenter.h"
#include "game/training/places/sagasu/SagasuDataManager.h"
#include "game/training/results/ResultBonus.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {
namespace {

class SagasuPresenter : public PlacePresenter<SagasuDataManager> {
  void InitializeSpecialCommandViews() override {
    specialButton = AddButton("SagasuActionButton", {this, &SagasuPresenter::ExecSagasu});
    lostCutIn = AddCutIn("SagasuLostCutIn");
    findCutIn = AddCutIn("SagasuFindCutIn");
    for (const PartnerType partner : data->GetPartnerTypeList())
      questionMarks[partner] =
          Instantiate("SagasuPartnerCharacter", &view->partnerCharacter->Partner(partner).Node());
  }

  void RefreshPlace() override {
    const int lost = specialData().GetLostCount();
    specialButton->SetBadge(lost == 0 ? "" : std::to_string(lost));
    specialButton->SetReady(lost > 0);
    if (lost == 0) view->actionButtons->SetUnableButton(CommandType::Special);
    // Whatever the turn allows: there would be no way on without the search.
    if (specialData().IsLostMainCharacter())
      view->actionButtons->SetEnableButton({CommandType::Special, CommandType::See});
  }

  void OnShowPartner() override {
    for (const auto& [partner, mark] : questionMarks) {
      const bool is_lost = specialData().IsLost(partner);
      mark->SetActive(is_lost);
      if (is_lost)
        view->partnerCharacter->Partner(partner).icon->SetColor(StyleColor("nightLight").WithAlpha(0.6f));
    }
  }

  void ExecSagasu() {
    Command([this] { return specialData().Search(); });
  }

  Task ProcessAuto() override {
    if (!specialButton->button->IsEnabled()) {
      co_await IkuseiPresenter::ProcessAuto();
      co_return;
    }
    co_await Seconds(IkuseiUtil::ClickWaitTimeInAuto);
    ExecSagasu();
  }

  Task ExecSpecialCommandProcessOnNotice(NoticeInfo notice) override {
    if (notice.value1 == SagasuDataManager::kPartnerCharaLost)
      co_await ShowLostChara(PartnerType{notice.value2});
    if (notice.value1 == SagasuDataManager::kPartnerCharaFind)
      co_await ShowFindChara(IkuseiUtil::ConvertPartnerListFromFlag(notice.value2));
  }

  Task ShowLostChara(PartnerType partner) {
    co_await lostCutIn->Show({.title = Localized("IKUSEI_SPECIAL_COMMAND_SAGASU_CUTIN_CHARA_LOST_TEXT",
                                                 data->GetPartnerCharacterName(partner)),
                              .text = Localized("PLACE_SEARCH_ADVICE"),
                              .picture = FaceIconOf(partner),
                              .is_miss = true});
  }

  Task ShowFindChara(std::vector<PartnerType> partners) {
    co_await ShowSystemMessage(Localized("IKUSEI_PRESENTER_SAGASU_PARTNER_FOUND_MESSAGE_1"));
    std::vector<std::string> icons;
    std::string names;
    for (const PartnerType partner : partners) {
      icons.push_back(FaceIconOf(partner));
      names += (names.empty() ? "" : "、") + data->GetPartnerCharacterName(partner);
    }
    const Ref<PlaceFaces> faces = findCutIn->Node().FindBelow<PlaceFaces>();
    faces->Show(icons);
    faces->Node()
        .Parent()
        ->Child("findCharaNameText")
        ->Find<Label>()
        ->SetText(Localized("IKUSEI_SPECIAL_COMMAND_SAGASU_CUTIN_CHARA_FOUND_TEXT", names));
    co_await view->touch->WaitTimeOrTouch(IkuseiUtil::MessageWaitTime);
    view->ClearBottomArea();
    co_await findCutIn->Show({});
    co_await ShowSystemMessage(Localized("IKUSEI_PRESENTER_SAGASU_PARTNER_FOUND_MESSAGE_2"));
  }

  void ShowScenarioResult(const PartResultInfo::FinalInfo& finalInfo) override {
    if (const int bonus = finalInfo.specialCommandResult.search_card_exp_bonus)
      Bonus().ShowScenarioCardBonus(Localized("IKUSEI_PRESENTER_SAGASU_SCENARIO_RESULT_BONUS"),
                                    "+" + Util::Get3DigitSring(bonus));
    IkuseiPresenter::ShowScenarioResult(finalInfo);
  }

  Ref<PlaceButton> specialButton;
  Ref<PlaceCutIn> lostCutIn, findCutIn;
  OrderedMap<PartnerType, Ref<Object>> questionMarks;
};

const RegisterPresenter<SagasuPresenter> registered(SpecialCommandId::Sagasu);

}  // namespace
}  // namespace velumen::Ikusei
