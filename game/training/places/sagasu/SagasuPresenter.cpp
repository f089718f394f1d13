/*
 * Shows the place where someone can be lost, with a search button, a mark for each partner and one
 * cut-in for the loss and one for the find. The button and marks are set from the data manager's
 * state. A tap or the auto play sends the search as a command, and the notices of the place are
 * sorted by their first value into the lost or the found cut-in. The views must be made before
 * anything refreshes them, since the later methods use them without asking whether they exist.
 */
#include <map>

#include "engine/draw/Image.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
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

/// How far the face of one who is lost stands from where most faces do.
Vec2 LostFaceNudge(CharaId chara, bool is_adult) {
  // The place of most faces, which the table's entries are measured against. A face without an
  // entry gets this one and so is not moved.
  constexpr Vec2 kUsual{2.1f, 31.7f};
  static const std::map<std::pair<int, bool>, Vec2> cutInIconPosDic = {
      {{1, false}, {2.1f, 32.6f}},  {{2, false}, {0.8f, 31.7f}},  {{3, false}, {2.5f, 31.7f}},
      {{4, false}, {4.7f, 32.2f}},  {{5, false}, {3.2f, 32.5f}},  {{5, true}, {1.0f, 31.8f}},
      {{6, false}, {1.4f, 32.9f}},  {{6, true}, {1.8f, 32.5f}},   {{7, false}, {2.4f, 31.3f}},
      {{8, false}, {0.3f, 29.3f}},  {{9, false}, {1.5f, 28.7f}},  {{10, false}, {2.8f, 28.3f}},
      {{11, false}, {0.6f, 30.7f}}, {{12, false}, {1.4f, 30.3f}}, {{13, false}, {3.6f, 32.2f}},
      {{14, false}, {2.8f, 30.3f}}, {{15, false}, {1.8f, 34.8f}}, {{16, false}, {3.8f, 30.7f}},
      {{17, false}, {3.2f, 30.7f}}, {{18, false}, {2.1f, 29.6f}}, {{19, false}, {3.2f, 36.2f}},
      {{20, false}, {2.4f, 31.3f}}, {{21, false}, {0.5f, 32.7f}}, {{22, false}, {2.1f, 31.7f}}};
  // Chara 9 has {1.5, 28.7}, less {2.1, 31.7}, which makes a nudge of {-0.6, -3.0}. Whether the
  // chara is an adult is part of the key, so an adult without a row of their own gets no nudge,
  // even if the child has one.
  return FindOr(cutInIconPosDic, {ToInt(chara), is_adult}, kUsual) - kUsual;
}

/// The first line ends after the name that makes it too long.
std::string FoundText(const std::vector<std::string>& names) {
  // Counted in UTF-16 units, with the separators included.
  constexpr int kLineLength = 8;
  std::string first, rest;
  // The length is tested before a name is added, so the name that crosses the limit still stays on
  // the first line. With three names of 4 units, the first line grows to 5 and then 10, and the
  // third name goes to the rest. The last name is told by its address, not its text, so two equal
  // names still get their separator; the loop must go by reference for that.
  for (const std::string& name : names)
    (Utf16Length(first) > kLineLength ? rest : first) += name + (&name == &names.back() ? "" : "、");
  // The colour tag closes before the line break, so it covers the first line alone. The other
  // names, or an empty string if all fit, go into the localized text.
  return "<color=#EE396C>" + first + (rest.empty() ? "</color>" : "</color>\n") +
         Localized("IKUSEI_SPECIAL_COMMAND_SAGASU_CUTIN_CHARA_FOUND_TEXT", rest);
}

class SagasuPresenter : public PlacePresenter<SagasuDataManager> {
  void InitializeSpecialCommandViews() override {
    specialButton = AddButton("SagasuActionButton", {this, &SagasuPresenter::ExecSagasu});
    lostCutIn = AddCutIn("SagasuLostCutIn");
    findCutIn = AddCutIn("SagasuFindCutIn");
    // The marks hang below the partners' own nodes and are made once; later they are just switched
    // on and off.
    for (const PartnerType partner : data->GetPartnerTypeList())
      questionMarks[partner] =
          Instantiate("SagasuPartnerCharacter", &view->partnerCharacter->Partner(partner).Node());
  }

  void RefreshPlace() override {
    // The main character counts here too, so the badge can show a number and the search be ready
    // with no partner lost.
    const int lost = specialData().GetLostCount();
    specialButton->SetBadge(lost == 0 ? "" : std::to_string(lost));
    specialButton->SetReady(lost > 0);
    if (lost == 0) view->actionButtons->SetUnableButton(CommandType::Special);
    // Whatever the turn allows: there would be no way on without the search.
    if (specialData().IsLostMainCharacter())
      view->actionButtons->SetEnableButton({CommandType::Special, CommandType::See});
  }

  void OnShowPartner() override {
    // Every mark is set both ways, so that one who was found loses the mark again.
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
    // The search goes before anything else the auto play would choose: the common choice is made
    // only when there is nobody to search for or the button is off.
    if (!specialButton->button->IsEnabled()) {
      co_await IkuseiPresenter::ProcessAuto();
      co_return;
    }
    co_await Seconds(IkuseiUtil::ClickWaitTimeInAuto);
    ExecSagasu();
  }

  // The second value changes its meaning with the first: a single partner for a loss, a set of
  // flags for a find. Other notices pass without any showing.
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
                              .is_miss = true,
                              .nudge = LostFaceNudge(data->GetPartnerCharacterCharaId(partner),
                                                     data->GetPartnerCharacterIsAdult(partner))});
  }

  Task ShowFindChara(std::vector<PartnerType> partners) {
    co_await ShowSystemMessage(Localized("IKUSEI_PRESENTER_SAGASU_PARTNER_FOUND_MESSAGE_1"));
    std::vector<std::string> icons, names;
    for (const PartnerType partner : partners) {
      icons.push_back(FaceIconOf(partner));
      names.push_back(data->GetPartnerCharacterName(partner));
    }
    // Faces and names are filled in before the cut-in is shown, and the first message is cleared
    // away before it, so that the two do not stand on screen together.
    findCutIn->Node().FindBelow<PlaceFaces>()->Show(icons);
    findCutIn->Trimming("findCharaNameText")->Find<Label>()->SetText(FoundText(names));
    co_await view->touch->WaitTimeOrTouch(IkuseiUtil::MessageWaitTime);
    view->ClearBottomArea();
    co_await findCutIn->Show({});
    co_await ShowSystemMessage(Localized("IKUSEI_PRESENTER_SAGASU_PARTNER_FOUND_MESSAGE_2"));
  }

  void ShowScenarioResult(const PartResultInfo::FinalInfo& finalInfo) override {
    // A bonus of zero gets no row. The common results follow in either case.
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
