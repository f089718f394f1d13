/*
 * Shows what a step of the run has brought: cut-ins, gains, lesson results, speech and messages,
 * one notice at a time. The queue is worked off by taking a notice, showing it and saving, and due
 * episodes follow at the end. One large switch picks the display for a notice, while a separate
 * function turns the same notice into text lines without changing anything, so that the log can be
 * filled from it too. Text ends up in one of two message windows, and how long it stays depends on
 * auto play, skipping and whether an episode is running. Tasks take their arguments by value,
 * since they go on after the caller's temporaries are gone.
 */
#include "engine/values/Format.h"
#include "game/resources/language/Localized.h"
#include "game/training/engine/IkuseiPresenter.h"
#include "game/training/episodes/MessageViews.h"
#include "game/training/lessons/CommuPlayingView.h"
#include "game/training/lessons/ParamGetView.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/model/IkuseiTexts.h"
#include "game/training/model/IkuseiUtil.h"

namespace velumen::Ikusei {

namespace {

// Equal values come out blue; the callers leave unchanged ones out before they ask for a colour.
const char* ColorOfChange(int before, int after) {
  return after < before ? IkuseiUtil::RedTextColor : IkuseiUtil::BlueTextColor;
}

/// What a notice of a gain lists, changed or not.
std::vector<ParamChange> ChangesOf(const NoticeInfo& notice) {
  // A single gain holds the parameter in value1, the old value in value2 and the new one in
  // value3. An unchanged value is dropped unless it stands at the maximum: 70 to 70 gives nothing,
  // but at the limit the entry stays so that the player sees it is full.
  if (notice.type != NoticeType::ParamAtCommu && notice.type != NoticeType::ParamMultiple) {
    const bool is_shown = IkuseiUtil::CheckConditionParamCode(notice.value1) &&
                          (notice.value2 != notice.value3 || notice.value2 == IkuseiUtil::MaxParamValue());
    if (!is_shown) return {};
    return {{ParamType{notice.value1}, notice.value2, notice.value3}};
  }
  // Here text1 names the parameters and each is listed, even if it did not change. LinesOf leaves
  // the unchanged ones out of the text.
  const auto [before, after] = IkuseiUtil::ConvertCommuParamChange(notice);
  std::vector<ParamChange> changes;
  for (const ParamType type : IkuseiUtil::ConvertParamUpTypeList(notice.text1))
    changes.push_back({type, before.GetVal(type), after.GetVal(type)});
  return changes;
}

/// What is shown above the bottom area doesn't want a blank one below it; the next line brings it back.
void PutEmptySheetAway(IkuseiViewManager& view) {
  // A window that has text in it stays, so messages already on show aren't lost.
  if (view.BottomArea() == BottomAreaType::SystemMessage && view.systemMessage->IsEmpty())
    view.ClearBottomArea();
}

}  // namespace

// ---- All that a step gives ----

Task IkuseiPresenter::ShowCutInAndNotice(Display display) {
  // The order is fixed: title, dropped item, skills, notices, then episodes. Each part is awaited,
  // so none overlaps with the one before.
  view->ClearBottomArea();
  if (display.title == Display::Title::SpotClosed) co_await TellThatSpotHasClosed();
  if (display.title == Display::Title::Turn) {
    ShowHeader();
    view->live2dCharacter->PlayVoiceMainCharacter(data->GetTurnStartVoiceName());
    co_await view->cutIn->ShowTurnStartCutIn(data->GetTurnRemainingNum(), data->GetShowTurnTitleDuration());
  }
  if (display.title == Display::Title::SubTurn)
    co_await view->cutIn->ShowSubTurnStartCutIn(data->GetShowTurnTitleDuration());
  co_await view->basicInfo->drops->DropItem(display.drop);
  if (!display.cut_ins.empty()) co_await ShowSkillCutIns(display.cut_ins);

  bool has_shown = false;
  // Taken singly from the queue rather than as a list, because showing a notice can start an
  // episode or change what is waiting. Saving after each one means that a resumed run goes on
  // behind the last notice shown.
  while (const std::optional<NoticeInfo> notice = Flow().TakeNotice()) {
    co_await ShowNotice(*notice);
    Flow().Save();
    has_shown = true;
  }
  if (has_shown) {
    // With nothing to read, nobody would know that a tap is wanted.
    const bool has_text = view->BottomArea() == BottomAreaType::SystemMessage ||
                          view->BottomArea() == BottomAreaType::CharaMessage;
    // The flag is read and reset in one go, and stands first in the condition so that it is used
    // up even when there is no text. It therefore spares one touch and not the next.
    if (std::exchange(ForceSkipTouchWait, false) || !has_text) {
      co_await Seconds(IkuseiUtil::TextWaitTimeInAuto());
    } else {
      co_await WaitTouch();
    }
    ClearMessage();
  }
  co_await StartEpisodes();
}

// For notices that come as a list and not from the queue. They share one wait at the end and are
// not saved one by one. An empty list leaves the message windows untouched.
Task IkuseiPresenter::ShowNotices(Notices notices) {
  if (IkuseiUtil::IsNoticesEmpty(notices)) co_return;
  for (const NoticeInfo& notice : notices) co_await ShowNotice(notice);
  if (!view->systemMessage->IsEmpty()) co_await WaitTouch();  // one who has a cold already gets no text
  ClearMessage();
}

// ---- Skills ----

Task IkuseiPresenter::ShowSkillCutIns(std::vector<SkillCutInInfo> skills) {
  // Remembered because he is hidden for the cut-ins, and must not appear afterwards if he was not
  // there before.
  const bool was_shown = view->live2dCharacter->IsMianCharacterShown();
  view->live2dCharacter->HideMainCharacter();
  co_await Seconds(1 / 3.0);
  for (const SkillCutInInfo& skill : skills) {
    // A skill without a name is passed over, though the pauses around the list remain.
    if (!skill.skillName.empty()) co_await ShowSkillCutIn(skill);
  }
  co_await Seconds(1 / 3.0);
  if (was_shown) ShowMainCharacter();
}

// Voice and log come first, then the cut-in runs for 1.5 seconds and is held while tips are shown.
// Skipping is possible only in the closing part, so the tips can't be tapped away with it.
Task IkuseiPresenter::ShowSkillCutIn(SkillCutInInfo skill) {
  view->live2dCharacter->PlayVoicePartnerCharacter(skill.partner, data->GetSkillSerif(skill.partner));
  co_await Seconds(1 / 3.0);
  data->Log().AddLogSystemMessageOneBox(skill.skillName);
  data->Log().AddLogSystemMessageOneBox(skill.skillDescription);
  view->cutIn->AnimateSkillCutIn(skill);
  view->live2dCharacter->ShowSkillCutIn(skill.partner);
  co_await Seconds(1.5);
  // The animation would otherwise run on and be over behind the tips, which may stay open for as
  // long as the player reads.
  view->cutIn->SetSkillCutInPaused(true);
  co_await ShowTips(TipMoment::SkillCutIn);
  view->cutIn->SetSkillCutInPaused(false);
  // Skipping drops the closing task before it may have hidden the partner, so the callback has to
  // do that itself.
  const Callback<> skip(this,
                        [this, partner = skill.partner] { view->live2dCharacter->HideSkillCutIn(partner); });
  co_await view->touch->Skippable(EndSkillCutIn(skill.partner), 0.5f, skip);
  view->cutIn->HideSkillCutIn();
}

// Kept apart so that it can be broken off as a whole. Left alone it takes 2.63 seconds, the last
// 0.9 of them for the partner to leave.
Task IkuseiPresenter::EndSkillCutIn(PartnerType partner) {
  co_await Seconds(1.73);
  view->live2dCharacter->HideSkillCutIn(partner);
  co_await Seconds(0.9);
}

// ---- A lesson ----

Task IkuseiPresenter::ShowLesson(NoticeInfo notice) {
  // The lesson is in value1, its result in value2, and value3 is a flag that holds the partners
  // who took part.
  const ParamType lesson{notice.value1};
  const CommuResultType result{notice.value2};
  co_await view->touch->Skippable(
      view->commuPlaying->Animate(lesson, data->GetCommuTitle(lesson),
                                  IkuseiUtil::ConvertPartnerListFromFlag(notice.value3)),
      CommuPlayingView::kSkippableAfter, {view->commuPlaying, &CommuPlayingView::Skip});
  ClearMessage();
  // A plain success gets only the voice; great success and failure get the full cut-in.
  if (result == CommuResultType::Success) {
    view->live2dCharacter->PlayVoiceMainCharacter(data->GetCommuResultSerif(result));
  } else {
    co_await ShowResultCutIn(result);
  }
}

Task IkuseiPresenter::ShowResultCutIn(CommuResultType result, Callback<> skipped) {
  view->ClearBottomArea();
  // Gives the position of whichever ended first: 0 if the cut-in ran to its end, 1 if the player
  // touched.
  const std::size_t first = co_await FirstOf(PlayResultCutIn(result), view->touch->WaitUserTouch(2));
  view->cutIn->HideResultCutIn();
  // The broken-off task didn't reach its own hiding of the figure, so that is made up for here.
  // The callback tells the caller about the skip and isn't called when the cut-in plays out.
  if (first == 1) {
    view->live2dCharacter->HideCommuResultCutIn();
    skipped();
    co_await RealSeconds(0.25);
  }
  // Needed on both ways, since PlayResultCutIn hides him at its start.
  ShowMainCharacter();
}

Task IkuseiPresenter::PlayResultCutIn(CommuResultType result) {
  const Ref<Live2dCharacterView> figures = view->live2dCharacter;
  figures->HideMainCharacter();
  co_await Seconds(1);
  // The figure depends on whether he can be shown at all; the voice is heard in either case.
  if (data->CanShowMainCharacter()) figures->ShowCommuResultCutIn(data->GetResultCutInMotion(result));
  figures->PlayVoiceMainCharacter(data->GetCommuResultSerif(result));
  const bool failed = result == CommuResultType::Failed;
  if (failed) {
    co_await Seconds(1 / 3.0);
    view->cutIn->commuFailed->Play();
    // The figure leaves shortly before the animation ends: 2/3 less 0.9 is about 0.23 seconds
    // early. The 0.5 seconds at the bottom then carry on to about 0.27 after its end.
    co_await Seconds(2 / 3.0 + CommuFailedCutIn::kDuration - 0.9);
  } else {
    view->cutIn->ShowSuccess(result == CommuResultType::GreatSuccess);
    // This is about 2.67 seconds, and with the 5/6 at the bottom the success takes 3.5 in all.
    co_await Seconds(1 + 5 / 3.0);
  }
  figures->HideCommuResultCutIn();
  co_await Seconds(failed ? 0.5 : 5 / 6.0);
}

Task IkuseiPresenter::ShowGains(NoticeInfo notice) {
  PutEmptySheetAway(*view);
  // The animation gets the full list, unchanged values at the maximum included, while the text
  // lines cover real changes only.
  co_await view->touch->Skippable(view->paramGet->AnimateParamGet(ChangesOf(notice)),
                                  ParamGetView::kGainSkippableAfter, {view->paramGet, &ParamGetView::Hide});
  // After a lesson the lines are read in the message window, which also logs them. For other gains
  // they go to the log alone, and the window shows the message belonging to the place, if there is
  // one.
  if (notice.type == NoticeType::ParamAtCommu) {
    co_await ShowLines(LinesOf(notice));
    co_return;
  }
  LogLines(LinesOf(notice));
  const Lines of_place = notice.type == NoticeType::ParamAtEpisode
                             ? data->SpecialCommandParamByEpisodeMessage()
                         : notice.type == NoticeType::ParamAtSkill ? data->SpecialCommandParamBySkillMessage()
                                                                   : Lines();
  co_await ShowLines(of_place);
  // Without a message there would be nothing to read, so the pause is left out.
  if (!of_place.empty()) co_await view->touch->WaitTimeOrTouch(IkuseiUtil::MessageWaitTime);
}

// ---- One notice ----

Task IkuseiPresenter::ShowNotice(NoticeInfo notice) {
  const Ref<Live2dCharacterView> figures = view->live2dCharacter;
  // Made once up front for the cases that print them. Empty lines mean that there is nothing to
  // tell.
  const Lines lines = LinesOf(notice);
  switch (notice.type) {
    case NoticeType::ParamAtCommu:
    case NoticeType::ParamAtEpisode:
    case NoticeType::ParamAtSkill:
    case NoticeType::ParamAtSpecial:
    case NoticeType::ParamMultiple:
      co_await ShowGains(notice);
      break;
    case NoticeType::Condition:
    case NoticeType::Stamina:
      // No text means that nothing changed, so sound, header and motion are left as they are.
      if (lines.empty()) break;
      if (notice.type == NoticeType::Condition && ConditionType{notice.value2} == ConditionType::Injury)
        IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameInjure);
      // The header follows after the text, so it doesn't give the news away early. The motion is
      // set last to match the new state.
      co_await ShowLines(lines);
      if (notice.type == NoticeType::Condition) view->basicInfo->SetCondition(ConditionType{notice.value2});
      if (notice.type == NoticeType::Stamina) view->basicInfo->stamina->SetStamina(notice.value2);
      figures->SetMainCharaMotion(data->GetMainCharaMotionInfo());
      co_await WaitInEpisode();
      break;
    case NoticeType::Characteristic:
      view->AddCharacteristic(CharacteristicId{notice.value1});
      PutEmptySheetAway(*view);
      co_await view->touch->Skippable(view->paramGet->AnimateCharacteristic(CharacteristicId{notice.value1}),
                                      ParamGetView::kTraitSkippableAfter,
                                      {view->paramGet, &ParamGetView::Hide});
      co_await ShowLines(lines);
      co_await WaitInEpisode();
      break;
    case NoticeType::ParamByDuplicationCharacteristic:
      co_await ShowLines(lines);
      co_await ShowLines(data->SpecialCommandParamByDuplicationCharacteristicMessage());
      // Equal values mean that the repeated trait raised nothing, and no further pause is made.
      // Otherwise, outside an episode and without auto play, a touch is asked for if more notices
      // are waiting.
      if (notice.value3 == notice.value4) break;
      co_await WaitInEpisode();
      if (!data->InEpisode && data->RemainingNoticeNum() > 0 && !data->IsTextAuto()) co_await WaitTouch();
      break;
    case NoticeType::DeleteCharacteristic:
      view->DeleteCharacteristic(CharacteristicId{notice.value1});
      break;
    case NoticeType::CommuResult:
      // The report is written after the lesson has been played, as ShowLesson clears the messages
      // on its way.
      co_await ShowLesson(notice);
      co_await ShowLines(lines);
      break;
    case NoticeType::CommuForceRestEpisode:
    case NoticeType::Episode:
      co_await StartEpisodes();  // taking the notice has made it due
      break;
    case NoticeType::ClearMessage:
      ClearMessage();
      break;
    case NoticeType::ClearBottomArea:
      view->ClearBottomArea();
      break;
    case NoticeType::WaitTouch:
      co_await WaitTouch();
      break;
    case NoticeType::WaitTouchOrTime:
      co_await view->touch->WaitTimeOrTouch(notice.value1);
      break;
    case NoticeType::WaitPartResultShow:
      co_await Seconds(6);
      break;
    case NoticeType::ItemDrop:
      co_await view->basicInfo->drops->DropItem({DropItemType{notice.value1}, notice.value2});
      break;
    case NoticeType::ShowNonPartyCharacter:
      co_await figures->ShowNonPartyCharacter(CardId{notice.value1});
      break;
    case NoticeType::HideNonPartyCharacter:
      co_await figures->HideNonPartyCharacter(CardId{notice.value1});
      break;
    case NoticeType::ShowPartnerCharacter:
      figures->ShowPartnerCharacter(PartnerType{notice.value1});
      break;
    case NoticeType::HidePartnerCharacter:
      figures->HidePartnerCharacter(PartnerType{notice.value1});
      break;
    case NoticeType::MoveLeftMainCharacter:
      figures->MoveLeftMainCharacter();
      break;
    case NoticeType::MoveCenterMainCharacter:
      figures->MoveCenterMainCharacter();
      break;
    case NoticeType::ShowMainCharacter:
      ShowMainCharacter();
      break;
    case NoticeType::CharaSpeak: {
      const std::string name =
          data->GetCharacterName(CharaId{data->GetCharacterIdByLogIconIndex(notice.value1)});
      // ShowSpeech doesn't write to the log, so the line is entered here, as PlayChat does for
      // episodes.
      data->Log().AddLogCharaMessage(notice.text1, name, false, {notice.value1}, "");
      co_await ShowSpeech(notice.text1, name, false);
      break;
    }
    case NoticeType::PlayVoice:
      // A value1 of 1 means the main character; with any other, value2 says which partner speaks.
      notice.value1 == 1 ? figures->PlayVoiceMainCharacter(notice.text1)
                         : figures->PlayVoicePartnerCharacter(PartnerType{notice.value2}, notice.text1);
      break;
    case NoticeType::SpecialCommand:
      co_await ExecSpecialCommandProcessOnNotice(notice);
      break;
    default:
      // Serves the notices that consist of text alone. A type that LinesOf doesn't know gives no
      // lines, so it passes without a trace.
      co_await ShowLines(lines);
  }
}

// Changes neither run nor view, so it can also be used to rebuild the log. Each entry is a text, a
// colour and whether it starts a new line; entries without that mark continue the line before.
IkuseiPresenter::Lines IkuseiPresenter::LinesOf(const NoticeInfo& notice) const {
  using namespace IkuseiUtil;
  const std::string& name = data->MainCharacterName();
  // Three pieces make one sentence: only the first starts a line, and the middle one carries the
  // colour of the trait.
  const auto obtained = [&]() -> Lines {
    const CharacteristicId trait{notice.value1};
    return {{Localized("IKUSEI_PRESENTER_IKUSEI_NOTICE_OBTAIN_MESSAGE", name), "", true},
            {data->GetCharacteristicTitle(trait), GetCharacteristicTextColorCode(trait)},
            {"！"}};
  };

  Lines lines;
  switch (notice.type) {
    case NoticeType::ParamAtCommu:
    case NoticeType::ParamAtEpisode:
    case NoticeType::ParamAtSkill:
    case NoticeType::ParamAtSpecial:
    case NoticeType::ParamMultiple:
      for (const auto& [type, before, after] : ChangesOf(notice)) {
        if (before != after)
          lines.push_back(
              {name + GetParamChangeText(type, after > before), ColorOfChange(before, after), true});
      }
      return lines;
    case NoticeType::Condition:
      // The old condition is in value1, the new one in value2. An unchanged condition is told only
      // if value3 is 1.
      if (notice.value1 == notice.value2 && notice.value3 != 1) return {};
      // Leaving an injury gives two lines, first the recovery and then the condition that follows
      // it.
      if (ConditionType{notice.value1} == ConditionType::Injury && notice.value1 != notice.value2)
        lines.push_back(
            {Localized("IKUSEI_PRESENTER_IKUSEI_NOTICE_RECOVER_TEXT", name), ConditionNoticeTextColor, true});
      lines.push_back(
          {name + GetConditionNotice(ConditionType{notice.value2}), ConditionNoticeTextColor, true});
      return lines;
    case NoticeType::Stamina:
      if (notice.value1 == notice.value2) return {};
      return {{name + GetStaminaChangeText(notice.value2 > notice.value1),
               ColorOfChange(notice.value1, notice.value2), true}};
    case NoticeType::Characteristic:
      return obtained();
    case NoticeType::ParamByDuplicationCharacteristic:
      lines = obtained();
      lines.push_back(
          {Localized("IKUSEI_PRESENTER_IKUSEI_NOTICE_HAVE_OBTAINED_MESSAGE"), BlueTextColor, true});
      // The parameter's gain is added only if there was one: 40 to 45 is written as ＋5. The size
      // is taken without its sign.
      if (notice.value3 != notice.value4) {
        lines.push_back({Format("{0}＋{1}", GetParamName(ParamType{notice.value2}),
                                std::abs(notice.value4 - notice.value3)),
                         BlueTextColor, true});
      }
      return lines;
    case NoticeType::PartnerCondition:
      return {{data->GetPartnerCharacterName(PartnerType{notice.value1}) +
                   GetPartnerCharacterConditionDesc(PartnerConditionType{notice.value2}),
               "", true}};
    case NoticeType::CommuLevel:
      return {{Localized("IKUSEI_PRESENTER_IKUSEI_NOTICE_LEVEL_UP_MESSAGE",
                         data->GetCommuTitle(ParamType{notice.value1})),
               "", true}};
    case NoticeType::CommuBonus:
      if (notice.value1 < 1) return {};
      return {
          {Localized("IKUSEI_PRESENTER_IKUSEI_NOTICE_BONUS_UP_MESSAGE", notice.value1), BlueTextColor, true}};
    case NoticeType::CommuResult: {
      // With partners A and B this reads "A、B", the first joining text, the report, then the
      // second joining text on a new line. With nobody joining, the report stands alone. The
      // separator is left out before the first name because the list is still empty then.
      const std::vector<PartnerType> joined = ConvertPartnerListFromFlag(notice.value3);
      for (const PartnerType partner : joined)
        lines.push_back({(lines.empty() ? "" : "、") + data->GetPartnerCharacterName(partner), RedTextColor});
      if (!joined.empty()) lines.push_back({Localized("IKUSEI_PRESENTER_IKUSEI_NOTICE_JOIN_TEXT_1")});
      lines.push_back(
          {ConvertName(data->GetCommuReport(ParamType{notice.value1}, CommuResultType{notice.value2}))});
      if (!joined.empty())
        lines.push_back({Localized("IKUSEI_PRESENTER_IKUSEI_NOTICE_JOIN_TEXT_2"), "", true});
      return lines;
    }
    case NoticeType::Text:
      if (notice.text1.empty()) return {};
      return {{notice.text1, "", true}};
    default:
      return {};
  }
}

// ---- The two message windows ----

Task IkuseiPresenter::ShowLines(Lines lines) {
  // Each line is awaited before the next begins, and each is logged on the way, so don't log the
  // same lines separately.
  for (const auto& line : lines) co_await ShowSystemMessage(line.text, line.color, line.startNewLine);
}

void IkuseiPresenter::LogLines(const Lines& lines) {
  for (const auto& line : lines) data->Log().AddLogSystemMessage(line.text, line.color, line.startNewLine);
}

Task IkuseiPresenter::ShowSystemMessage(std::string text, std::string color, bool startNewLine) {
  view->SetBottomArea(BottomAreaType::SystemMessage);
  data->Log().AddLogSystemMessage(text, color, startNewLine);
  // The wait is handed over as a task, so the window itself needs to know nothing of auto play.
  co_await view->systemMessage->Write(text, color, startNewLine, WaitTouch());
}

Task IkuseiPresenter::ShowSpeech(std::string text, std::string name, bool isOwn) {
  using Pace = CharaMessageView::Pace;
  view->SetBottomArea(BottomAreaType::CharaMessage);
  // Skipping outranks auto play, and without either a tap completes the text.
  const Pace pace = data->IsSkipCurrentEpisode() ? Pace::AtOnce
                    : data->IsTextAuto()         ? Pace::Auto
                                                 : Pace::TapFinishes;
  co_await view->charaMessage->Say(text, name, isOwn, pace);
}

// The log box is closed along with the windows, so the next system message begins a new one and
// isn't appended to what was just read.
void IkuseiPresenter::ClearMessage() {
  data->Log().FixSystemMessageLogBox();
  view->charaMessage->Clear();
  view->systemMessage->Clear();
}

// Auto play is looked up at the start. Switching it during the wait doesn't change the kind of
// wait already begun.
Task IkuseiPresenter::WaitTouch() {
  if (data->IsTextAuto()) {
    co_await Seconds(IkuseiUtil::TextWaitTimeInAuto());
  } else {
    co_await view->touch->WaitUserTouch();
  }
}

// Does nothing outside an episode, where ShowCutInAndNotice waits once after all the notices, and
// nothing while skipping.
Task IkuseiPresenter::WaitInEpisode() {
  if (data->InEpisode && !data->IsSkipCurrentEpisode())
    co_await view->touch->WaitTimeOrTouch(IkuseiUtil::MessageWaitTime);
}

}  // namespace velumen::Ikusei
