/*
 * Leads a training run from its loading to its end. Initialize takes up the run's data and starts
 * Play, which loads the resources, fills the views, restores a resumed run and then asks the flow
 * for one step after another. PlayStep sends choices, part ends and part selection to their own
 * methods; other steps go through PrepareStep and then their cut-in and notice. The presenter for
 * a spot is made from a registry keyed by special command and kind of run.
 */
#include "game/training/engine/IkuseiPresenter.h"

#include <algorithm>
#include <map>

#include "engine/device/Device.h"
#include "engine/time/Called.h"
#include "game/core/preferences/Preferences.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/training/ResinTable.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/training/engine/IkuseiSceneController.h"
#include "game/training/engine/PlayableSpots.h"
#include "game/training/lessons/CommuPlayingView.h"
#include "game/training/lessons/ParamGetView.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/model/IkuseiTrace.h"
#include "game/training/model/debug/IkuseiDebug.h"
#include "game/training/model/saving/SavedRun.h"
#include "game/training/results/MiniCharaView.h"
#include "game/training/turn/BackgroundView.h"
#include "game/training/windows/DisasterAppearView.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {

namespace {

/// Filled before `main`, and only read from then on.
auto& PresenterMakers() {
  // Local to the function so that it is built on first use. Registrations run during static
  // initialization, whose order across source files isn't fixed, and a global map might not exist
  // yet.
  static std::map<std::pair<SpecialCommandId, RunKind>, Ref<IkuseiPresenter> (*)(Object&)> makers;
  return makers;
}

}  // namespace

void detail::AddPresenter(SpecialCommandId id, RunKind kind, Ref<IkuseiPresenter> (*make)(Object&)) {
  // emplace keeps the first maker: a second one for the same pair is ignored.
  PresenterMakers().emplace(std::pair(id, kind), make);
}

// Returns null when nothing is registered for the pair, so the caller has to check.
Ref<IkuseiPresenter> MakePresenter(SpecialCommandId id, RunKind kind, Object& on) {
  const auto maker = PresenterMakers().find({id, kind});
  return maker == PresenterMakers().end() ? nullptr : maker->second(on);
}

bool CanPlaySpot(ResinId spot) {
  // Asks for the Free kind alone; a spot whose command is registered only for another kind counts
  // as not playable.
  return PresenterMakers().contains(
      {DataManager::resin_table().GetInfo(spot).special_command_id, RunKind::Free});
}

// The type local to the function gives the run's dice a service of their own. No other code can
// name it, so they are reached only through this function.
Dice& RunDice() {
  struct OfRun {
    Dice dice;
  };
  return Service<OfRun>().dice;
}

// ---- Setting out ----

void IkuseiPresenter::Initialize(const Ref<IkuseiViewManager>& views) {
  view = views;
  // It was said of this run alone.
  const bool has_closed =
      std::exchange(DataManager::homeScreenDisplayInfo().is_show_popup_limited_finished, false);
  data = TakeUpRun(RunDice(), [this] { return MakeRun(); });
  // With no run to take up, Play isn't started, and the code below may rely on data.
  if (!data) return;
  // Counts only for a resumed run; OnComeback then breaks off the part.
  IsShowEndReleaseWindow = has_closed && data->IsComeback();
  IkuseiUtil::SetAddLog(
      {this, [this](const std::string& text) { data->Log().AddLogSystemMessageOneBox(text); }});
  HomeScreenDisplayInfo::SetPlayedLastResin(data->GetResinId());
  if (const std::optional<int> part = IkuseiDebug::StartPartNo()) data->SetDebugStartPartNo(*part);
  if (const std::optional<int> turn = IkuseiDebug::StartTurnNo()) data->SetDebugStartTurnNo(*turn);
  Start(Play());
}

// Lets the device sleep again, however the run was left.
void IkuseiPresenter::OnDestroy() { Service<Device>().KeepAwake(false); }

Task IkuseiPresenter::Play() {
  co_await LoadResource();
  InitializeViews();
  if (data->IsComeback()) co_await OnComeback();
  while (!isOver) {
    // Next is asked afresh in each round, because the step just played may have changed what
    // follows.
    if (co_await PlayStep(Flow().Next())) continue;
    // A step has thrown. The run stays as it was last saved; behind the curtain the scene tells the player.
    if (curtainIsUp) GoToHome();
    co_return;
  }
}

Task IkuseiPresenter::LoadResource() {
  using Type = ResourceManager::FileType;
  std::vector<ResourceManager::Entry> entries;
  for (const std::string& name : data->GetCurrentPartBGNameList()) entries.push_back({name, Type::Sprite});
  entries.push_back({"log_charaicon", Type::Sprite});
  for (const std::string& name : data->GetAllLive2dFileName()) entries.push_back({name, Type::Object});
  for (const std::string& name : data->GetAllEpisodeFileName()) {
    // Scripts are added only if their file isn't there yet; sprites and models are listed in any
    // case.
    if (!ResourceManager::CheckFile(name)) entries.push_back({name, Type::Script});
  }
  // Not `Called`: if the player gives the download up, the run must not begin.
  const auto loaded = std::make_shared<bool>(false);
  ResourceManager::Instance()->LoadMultipleByList(std::move(entries), {this, [loaded] { *loaded = true; }});
  co_await Until([loaded] { return *loaded; });
}

// Runs after LoadResource, since the views draw on the loaded sprites and models.
void IkuseiPresenter::InitializeViews() {
  view->live2dCharacter->Initialize(data->MainCharacterCardId(), data->GetPartnerCharacterCardIDList());
  view->paramGet->Initialize(data->MainCharacterCardId());
  view->partnerCharacter->Initialize(PartnerFaces());
  view->commuPlaying->Initialize(PartnerFaces());
  BindTurnControls();
  BindWindows();

  view->background->SetBackgroundImage(data->GetLastBGName());
  view->SetUnUseItemNum(data->GetUnUseItemNum());
  view->basicInfo->drops->SetDropNum(data->DropNumN(), data->DropNumR());
  for (const CharacteristicId id : data->GetPossessCharacteristicIdList()) view->AddCharacteristic(id);
  ShowHeader();
  ApplyTextSettings();
  InitializeSpecialCommandViews();
  view->actionButtons->specialInfoButton->Node().SetActive(
      bool(view->actionButtons->ButtonOf(CommandType::Special)));
  // Saved settings are switched on through the click handlers, so they take the same path as a
  // player's tap. They come last, when views and bindings are in place.
  if (Util::LoadInt(PPKeys::IKUSEI_AUTO) == 1) OnClickAutoButton();
  if (Util::LoadInt(PPKeys::IKUSEI_SKIP) == 1) OnClickSkipButton();
}

Task IkuseiPresenter::OnComeback() {
  using enum ComebackTimingType;
  TurnFlow flow = Flow();
  // Resume comes first, and the two corrections after it can still change what Next answers below.
  flow.Resume();
  if (IsShowEndReleaseWindow) flow.BreakOffPart();
  // The run was closed after the server had taken the end of this part.
  if (std::ranges::count(DataManager::user_training_data().part_id, data->CurrentPartID()) == 0)
    flow.NotePartEndTaken();
  if (flow.Next() == ShowPartSelect) IkuseiSoundManager::PlayScenarioBGM(CommonBGM::result);
  // These two steps set up their own screen, so the views aren't moved in here. The curtain stays
  // down until PlayStep raises it.
  if (flow.Next() == OnStartScenario || flow.Next() == ShowPartSelect) co_return;
  postsAtOnce = flow.Next() == CallPartResultAPIAndEndFinish;

  co_await view->MoveIn(false);
  IkuseiSoundManager::PlayScenarioBGM(data->GetCountryBGMType());
  co_await StartEpisodes();
  ShowMainCharacter();
  // Raised only when the views have moved in, the episodes have started and the character is
  // shown, so the player doesn't see the screen being rebuilt.
  FadeCurtainOut();
  co_await ShowCutInAndNotice({});
}

void IkuseiPresenter::FadeCurtainOut() {
  // PlayStep calls this for each step; the exchange lets only the first call through.
  if (std::exchange(curtainIsUp, true)) return;
  IkuseiSceneController::Instance()->ClearLogMessageReceived();
  SceneManager::Instance()->FadeCurtainOut();
}

// ---- The steps ----

Task IkuseiPresenter::PlayStep(ComebackTimingType step) {
  using enum ComebackTimingType;
  FadeCurtainOut();
  if (step == OnTheWayActionSelect) {
    if (!co_await Choose()) GoToHome();
  } else if (step == ComebackTimingType::ShowPartResult || step == CallPartResultAPIAndEndFinish) {
    if (!co_await EndPart()) GoToHome();
  } else if (step == ShowPartSelect) {
    if (!co_await StartNextPart()) GoToHome();
  } else {
    // A run resumed after a step's preparation goes straight to its cut-in and notice, so things
    // such as the opening aren't played twice.
    if (Flow().IsBeforeStep()) co_await PrepareStep(step);
    co_await ShowCutInAndNotice(Flow().Step());
    choice.is_new = true;
  }
}

Task IkuseiPresenter::PrepareStep(ComebackTimingType step) {
  using enum ComebackTimingType;
  switch (step) {
    case OnStartScenario:
      co_await view->cutIn->scenarioStart->Show(data->GetCurrentPartFirstBGName(), data->GetKuniType(),
                                                data->GetResinName());
      // Follows the opening, which hides the screen while the character and views are made ready.
      ShowMainCharacter();
      co_await view->MoveIn(true);
      break;
    case OnStartPart:
      IkuseiSoundManager::PlayScenarioBGM(data->GetCountryBGMType());
      // A debug start turn without a start part is set anew whenever a part is prepared: with 5,
      // each such part begins at turn 5. If a start part is given too, the turn is set only once,
      // in Initialize.
      if (IkuseiDebug::StartTurnNo() && !IkuseiDebug::StartPartNo())
        data->SetDebugStartTurnNo(*IkuseiDebug::StartTurnNo());
      // LoadResource fetched only the backgrounds of the part that was current then. A new part's
      // must be there before OnStartTurn sets one.
      co_await Called([&](Callback<> loaded) {
        ResourceManager::Instance()->LoadSpritesbyList(data->GetCurrentPartBGNameList(), loaded);
      });
      break;
    case OnStartTurn:
      view->background->SetBackgroundImage(data->GetCurrentTurn().bgName);
      break;
    case OnStartBeforeFrameEpisode:
      if (data->CheckDisasterAppear()) co_await MeetDisaster();
      break;
    case OnEndAfterFrameEpisode:
      ShowMainCharacter();
      [[fallthrough]];
    case OnEndBeforeFrameEpisode:
    case OnEndActionSelect:
      ClearMessage();
      data->Log().AddLogSeparator();
      break;
    case OnEndTurn:
      ClearMessage();
      view->miniChara->ClearMiniChara();
      break;
    default:
      break;
  }
  // Comes after the shared preparation, so an override can build on it.
  co_await BeforeStep(step);
}

Task IkuseiPresenter::MeetDisaster() {
  const auto met = std::make_shared<MissionSelectInfo::YakusaiInfo>();
  const bool answered = co_await Called([&](Callback<> done) {
    // The answer is stored before done ends the wait, so the code below finds it filled in. The
    // record is shared because the callback may outlive this coroutine.
    data->CallDisasterAPI({this, [met, done](const MissionSelectInfo::YakusaiInfo& disaster) {
                             *met = disaster;
                             done();
                           }});
  });
  if (!answered) co_return;  // the turn goes on without it

  Service<Device>().KeepAwake(false);
  // The rank decides both arguments together: if it is one to stop at, the window gets the decline
  // callback, otherwise an empty one.
  const bool declines = data->CheckDisasterStopByRank(met->rank);
  const Callback<> decline(this, &IkuseiPresenter::OnClickDisasterDiscontinueButton);
  co_await Called([&](Callback<> hidden) {
    view->disasterAppear->Show(*met, hidden, !declines, declines ? decline : Callback<>());
  });
  ShowAutoState();
}

// ---- For all sections ----

void IkuseiPresenter::ShowHeader() {
  view->basicInfo->SetPartNum(data->CurrentPartNo());
  view->basicInfo->SetTurnRemainingNum(data->GetTurnRemainingNum());
  view->basicInfo->stamina->SetStamina(data->Stamina());
  view->basicInfo->SetCondition(data->Condition());
}

void IkuseiPresenter::ShowMainCharacter() {
  // The check sits here so that callers can ask for the character at any step without testing
  // first.
  if (data->CanShowMainCharacter()) view->live2dCharacter->ShowMainCharacter(data->GetMainCharaMotionInfo());
}

std::vector<PartnerFace> IkuseiPresenter::PartnerFaces() const {
  std::vector<PartnerFace> faces;
  // Faces keep the order of GetPartnerTypeList, and both views that take them get the same order.
  for (const PartnerType partner : data->GetPartnerTypeList())
    faces.push_back({data->GetPartnerCharacterCharaId(partner), data->GetPartnerCharacterIsAdult(partner)});
  return faces;
}

std::string IkuseiPresenter::FaceIconOf(PartnerType partner) const {
  // The cold is read at the time of the call, so an icon name kept from earlier can be out of
  // date.
  return IkuseiUtil::GetFaceIcon(data->GetPartnerCharacterCharaId(partner), data->HasPartnerCold(partner),
                                 data->GetPartnerCharacterIsAdult(partner));
}

}  // namespace velumen::Ikusei
