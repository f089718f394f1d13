/*
 * Brings the game to a chosen state without its first screens: it points the engine's services at
 * a server of its own, posts real requests and plays frames until they are answered. The
 * constructor only sets addresses and language; Boot wakes the managers, and the account, the
 * login and the skipped visits build on that in this order. SignUp is the other branch after Boot.
 * Waiting goes through PlayUntil, which throws when its frames run out.
 */
#include "game/workbench/SampleGame.h"

#include "engine/device/Device.h"
#include "game/core/endpoints/HomeApi.h"
#include "game/core/endpoints/LoginEndpoints.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/start/GameInitializer.h"
#include "game/core/start/Identity.h"
#include "game/core/start/ServerList.h"
#include "game/core/start/ServerListEnv.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/ReleaseFlags.h"
#include "game/data/player/daily/LoginBonusInfo.h"
#include "game/data/player/daily/NewsInfo.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/home/HomeNewsImageInfo.h"
#include "game/data/player/stories/MainScenarioCompensationInfo.h"
#include "game/resources/content/ContentUpdate.h"
#include "game/ui/notices/PopupManager.h"
#include "sample/SampleBuiltIn.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

constexpr double kFrame = 1.0 / 60;
constexpr int kMostFrames = 120;

void PlayUntil(const std::string& what, auto is_done) {
  // The test comes first, so what is already done plays no frame. 120 frames of 1/60 second allow
  // 2 seconds of game time before it throws.
  for (int frame = 0; !is_done(); ++frame) {
    if (frame == kMostFrames) throw std::runtime_error("the sample game did not get through " + what);
    Engine::Get().Play(kFrame);
  }
}

}  // namespace

SampleGame::SampleGame() : server(std::make_shared<sample::Server>()) {
  sample::FillBuiltIn();
  Service<Device>().language = "zh_TW";
  Service<ServerListEnv>().SERVER_LIST_URL = server->ServerListUrl();
  Service<ServerListEnv>().is_sample_world = true;
}

SampleGame::~SampleGame() = default;

void SampleGame::Boot() {
  // Later calls do nothing, so UseSampleAccount and SignUp can each begin with this one.
  if (std::exchange(booted, true)) return;
  GameInitializer::InitializeManagers();
  Util::SetEnvUrl({.apiUrl = server->Url(), .fileUrl = server->Url()});
}

void SampleGame::UseSampleAccount() {
  Boot();
  // The device id must be set first, because the server binds the sample account to it and the
  // game then adopts what comes back.
  Util::SetDid(Util::DIDGenerate());
  Util::AdoptAccount(server->BindSampleAccount(Util::Did()));
  TutorialUtil::SetForceTutorialValue(TutorialUtil::tutorial_end_value);

  const Ref<ContentUpdate> content = ContentUpdate::Instance();
  const Running listing = content->InitFileList();
  // The listing runs over several frames, and the plan below is drawn up only once it has
  // finished.
  PlayUntil("the asset list", [&] { return listing.HasFinished(); });
  content->Install(content->Plan().value().maxVer);
}

void SampleGame::LogIn() {
  // A device that already has an account keeps it and goes straight to the home request.
  if (Util::IsNewUser()) UseSampleAccount();
  MustPost(HomeApi());
  DataManager::home_news_image_info().Read();  // else its slides would follow the next answer
  DataManager::login_bonus_info().pass_daily_login_bonus_info.clear();  // likewise
}

void SampleGame::SkipFirstVisits() {
  using enum KobetsuType;
  for (const KobetsuType tutorial :
       {PreMission, Mission, MissionOsaraiWindow, Story, PreCardSeichou, CardSeichou, IkuseiSpot, Ikusei,
        MiniParty, MiniKyouka, MiniWakare, Present, Friend, PartySelectorCard, PartySelectorMini, CookingAll,
        CookingFryingPan, CookingPan, CookingOven}) {
    TutorialUtil::EndKobetsuTutorial(tutorial);
  }
  for (const auto shown : {PPKeys::CARD_GROW_TEST_FLAG, PPKeys::WIZARDS_HOUSE_TEST_FLAG,
                           PPKeys::ShowPhonographReleasePopup, PPKeys::OpenPartyMode}) {
    Util::SaveInt(shown, 1);
  }
  if (const EventInfo& events = DataManager::event_info_list(); events.IsRovoraEvent())
    Util::SaveInt(PPKeys::EVENT_TOP_ENTER, ToInt(events.GetEventId()));
  Util::Delete(PPKeys::NEW_USER_AND_IKUSEI_KOBETSU_OSARAI_UNFINISHED);
  // The flags above are saved values, whereas from here on it is the notices already received with
  // the home answer that are emptied or marked as read. That is why LogIn has to come before.
  PopupManager::Instance()->Forget();
  DataManager::news_info().HasNewNews();  // asking marks the latest as seen
  DataManager::main_cenario_compensation_info() = {};
  DataManager::rovora_epilogue_id().reset();
  DataManager::login_bonus_info().SetLoginStoryRead();
}

void SampleGame::SignUp() {
  Boot();
  MustPost(SignUpApi(3, 14, 2, "小滿", "白", "小滿", Util::DIDGenerate()));
  MustPost(HomeApi());
}

template <class Api>
void SampleGame::MustPost(Api api) {
  // The name is read before `api` is moved away. The flag is shared with the callback, so it still
  // exists if the answer comes after PlayUntil has thrown and this call is gone.
  const std::string path = api.ApiName();
  const auto answered = std::make_shared<bool>();
  Post(std::move(api), {this, [answered] { *answered = true; }});
  PlayUntil(path, [&] { return *answered; });
}

}  // namespace velumen
