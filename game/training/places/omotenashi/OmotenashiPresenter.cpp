/*
 * Joins the rules of the hosting place to its widgets: it draws the moods on lessons, rest and
 * gauges, and turns taps into commands on the data manager. A tap on the special button stores the
 * guests on offer and opens the panel; picking a guest updates effect, refusal and cost; the main
 * button then hosts him, or asks for another target mood when the current one lies outside the
 * range. Guests who need a partner or a lesson named go through the choice window first, whose
 * answer comes back as an index.
 */
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/places/kit/LessonMarks.h"
#include "game/training/places/kit/PlacePresenter.h"
#include "game/training/places/omotenashi/OmotenashiViews.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {
namespace {

// The balloon alone carries the sign, as the number is absolute: -9 shows balloon_sleep with 9. A
// change of 0 gets balloon_sleep too.
void ShowMoodChange(LessonMark& mark, int change) {
  mark.Show(change > 0 ? "balloon_note" : "balloon_sleep", std::to_string(std::abs(change)));
}

class OmotenashiPresenter : public PlacePresenter<OmotenashiDataManager> {
  using Options = std::vector<OmotenashiChoice::Option>;

  void InitializeSpecialCommandViews() override {
    specialButton = AddButton("OmotenashiActionButton", {this, &OmotenashiPresenter::OnClickSpecialButton});
    panel = AddPanel("OmotenashiTerminal");
    cutIn = AddCutIn("OmotenashiCutIn");
    // Looked up inside the panel, so AddPanel has to come first.
    terminal = panel->Node().Find<OmotenashiTerminal>();
    gaugeAtActionButton = Instantiate<OmotenashiGauge>(&view->actionButtons->Node());
    gaugeAtCommuButton = Instantiate<OmotenashiGauge>("OmotenashiLessonGauge", &view->commuButtons->Node());
    commuNum.Initialize(*view->commuButtons);
    restNum = Instantiate<LessonMark>("OmotenashiRestMark", &view->actionButtons->restButton->Node());
    activatedWindow = Instantiate<OmotenashiActivatedWindow>(WindowLayer());
    choiceWindow = Instantiate<OmotenashiChoiceWindow>(WindowLayer());

    terminal->guests->OnSelect.Add(this, &OmotenashiPresenter::OnClickCharacterButton);
    panel->mainButton->OnClick.Add(this, &OmotenashiPresenter::OnClickMainButton);
    panel->secondButton->OnClick.Add(
        this, [this] { activatedWindow->Show(specialData().GetActivatedEffectList()); });
  }

  void RefreshPlace() override {
    const OmotenashiDataManager& run = specialData();
    for (const ParamType lesson : IkuseiUtil::ParamTypeList)
      ShowMoodChange(commuNum[lesson], run.GetCommuMood(lesson));
    ShowMoodChange(*restNum, run.RestMood());
    gaugeAtActionButton->SetNum(run.GetTargetMood(), run.CurrentMood());
    specialButton->SetReady(run.IsInsideTargetRange());
  }

  // That is whenever a lesson is chosen.
  void OnShowPartner() override {
    const OmotenashiDataManager& run = specialData();
    // Shows where the mood would land after the selected lesson, whereas the gauge at the action
    // buttons shows where it is now.
    gaugeAtCommuButton->SetNum(run.GetTargetMood(), run.GetAfterMoodNum(run.SelectedCommu));
  }

  void OnClickSpecialButton() {
    OmotenashiDataManager& run = specialData();
    const bool hosts = run.IsInsideTargetRange();
    // Kept in a member because the row reports just an index. The terminal gets the same list in
    // the same order, so the two match until the panel is opened again.
    guests = run.GetTargetCharacter();
    terminal->Show(run, guests);
    panel->mainButton->Node().FindBelow<Label>()->SetText(
        Localized(hosts ? "PLACE_NAME_WELCOME" : "PLACE_WELCOME_CHANGE"));
    // Inside the range the button starts unavailable, since no guest is picked yet, and
    // OnClickCharacterButton turns it on. Outside, the button stands for a change of mood and
    // depends on CanChange.
    SetAvailable(*panel->mainButton, !hosts && run.CanChange());
    ShowCost(*panel->mainButton, hosts ? CommandCost() : run.ChangeCost());
    OpenTerminal(panel);
  }

  void OnClickCharacterButton(int idx) {
    const OmotenashiDataManager& run = specialData();
    const CharaId guest = guests.at(idx);
    // A guest who can't come may still be picked: the text key is then shown behind the stamina
    // and the main button stays off. Null means that nothing keeps him away.
    const char* refusal = run.WhyNot(guest);
    terminal->SetEffect(run.GetEffectText(guest),
                        Localized("IKUSEI_DATA_OMOTENASHI_STAMINA_DOWN_TEXT", run.GetConsumeStamina(guest)) +
                            (refusal ? "　" + Localized(refusal) : ""));
    SetAvailable(*panel->mainButton, !refusal);
    ShowCost(*panel->mainButton, run.HostCost(guest));
  }

  void OnClickMainButton() {
    if (!IsChoosing()) return;
    if (!specialData().IsInsideTargetRange()) return Command([this] { return specialData().ExecChange(); });
    // Selected() is -1 while nobody is picked, and at() would throw on that; the main button is
    // unavailable until a pick.
    const CharaId guest = guests.at(terminal->guests->Selected());
    // guest is copied, as the choice window calls this after OnClickMainButton has returned.
    const auto host = [this, guest](int num) {
      Command([&] { return specialData().ExecOmotenashi(guest, num); });
    };
    switch (OmotenashiDataManager::AsksFor(guest)) {
      case OmotenashiDataManager::Asks::Nothing:
        // -1 goes with guests who need no further answer.
        return host(-1);
      case OmotenashiDataManager::Asks::Partner:
        // The index is passed on as it is, so PartnerOptions must keep the order of
        // GetPartnerTypeList.
        return Ask("PLACE_WELCOME_WHICH_PARTNER", PartnerOptions(), {this, host});
      case OmotenashiDataManager::Asks::Lesson:
        // Here the index is turned into the lesson's own number first, as ExecOmotenashi takes
        // that for these guests.
        return Ask("PLACE_WELCOME_WHICH_LESSON", LessonOptions(guest),
                   {this, [host](int idx) { host(ToInt(IkuseiUtil::ParamTypeList.at(idx))); }});
    }
  }

  void Ask(std::string_view question, const Options& options, Callback<int> chosen) {
    IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCommand);
    choiceWindow->Show(Localized(question), options, std::move(chosen));
  }

  Options PartnerOptions() const {
    Options options;
    for (const PartnerType partner : data->GetPartnerTypeList()) {
      const int love = data->GetPartnerCharacterLoveValue(partner);
      // A partner with full love stays in the row and is just not selectable, so the indices of
      // the others don't shift.
      options.push_back({.picture = FaceIconOf(partner),
                         .isEnabled = love < IkuseiDataManager::partnerCharacterMaxLoveValue,
                         .love = love});
    }
    return options;
  }

  Options LessonOptions(CharaId guest) const {
    const OmotenashiDataManager& run = specialData();
    Options options;
    for (const ParamType lesson : IkuseiUtil::ParamTypeList) {
      // When chosen, the lesson shows the level it would reach, cut at the maximum: level 4 with a
      // bonus of 2 and a maximum of 5 reads Lv.5, not Lv.6.
      const int level = run.GetCommuLevel(lesson);
      options.push_back(
          {.picture = IkuseiUtil::LessonPicture("lesson_", lesson),
           .caption = Format("Lv.{0}", level),
           .chosenCaption = Format("Lv.{0}", std::min(level + run.GetBonusNum(guest), run.MaxCommuLevel())),
           .isEnabled = level < run.MaxCommuLevel()});
    }
    return options;
  }

  Task ExecSpecialCommandProcessOnNotice(NoticeInfo notice) override {
    // Other notices pass without a cut-in. In this one value2 holds the id of the guest.
    if (notice.value1 != OmotenashiDataManager::kHostingCutIn) co_return;
    const CharaId guest{notice.value2};
    view->ClearBottomArea();
    co_await cutIn->Show({.title = Localized("PLACE_NAME_WELCOME"),
                          .text = Localized("IKUSEI_SPECIAL_COMMAND_OMOTENASHI_CUTIN_TALK_TEXT",
                                            data->GetCharacterName(guest)),
                          .picture = GuestFace(specialData(), guest)});
  }

  Ref<PlaceButton> specialButton;
  Ref<PlacePanel> panel;
  Ref<OmotenashiTerminal> terminal;
  Ref<OmotenashiGauge> gaugeAtActionButton, gaugeAtCommuButton;
  LessonMarks commuNum;
  Ref<LessonMark> restNum;
  Ref<OmotenashiActivatedWindow> activatedWindow;
  Ref<OmotenashiChoiceWindow> choiceWindow;
  Ref<PlaceCutIn> cutIn;
  std::vector<CharaId> guests;
};

// Its construction at program start ties the presenter to the place; nothing outside this unnamed
// namespace can name the class.
const RegisterPresenter<OmotenashiPresenter> registered(SpecialCommandId::Omotenashi);

}  // namespace
}  // namespace velumen::Ikusei
