/*
 * Sets the game up in a window and runs it until the window closes. Settings come first, since
 * they decide the player's folder, which is then locked; the window opens while another thread
 * goes through the files, and devices, sample world and splash follow once both are done. Without
 * a server address, a sample server is made and its address is put into the settings, so that the
 * game finds it like any other. Later work is tied to engine.Kept() and refers to locals of Play,
 * which stay until Run returns.
 */
#include "app/Play.h"

#include <future>

#include "engine/Engine.h"
#include "engine/base/Root.h"
#include "engine/device/Device.h"
#include "engine/device/Notifications.h"
#include "engine/draw/Screen.h"
#include "engine/pages/WebPage.h"
#include "engine/sound/Mixer.h"
#include "engine/storage/Crypto.h"
#include "engine/storage/Encodings.h"
#include "engine/storage/Files.h"
#include "engine/storage/FolderLock.h"
#include "engine/storage/Folders.h"
#include "engine/templates/Templates.h"
#include "engine/time/Jobs.h"
#include "engine/window/AppWindow.h"
#include "game/core/start/Environment.h"
#include "game/core/start/GameInitializer.h"
#include "game/core/start/ServerListEnv.h"
#include "game/resources/language/LocalizeManager.h"
#include "game/ui/share/SharePicture.h"
#include "sample/SampleBuiltIn.h"
#include "sample/painter/Painter.h"
#include "sample/server/Calendar.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

constexpr const char* kTitle = "Velumen";

void ReadSettings(const Options& options, ServerListEnv& settings) {
  // The project's file comes first and the player's after it. Server and flavour from the command
  // line are set last, so they win over both.
  for (const std::string& path : {FromRoot("app/settings.json"), options.settings}) {
    if (path.empty()) continue;
    const std::optional<Bytes> file = ReadFileNow(path);
    if (!file) throw std::runtime_error("'" + path + "' cannot be read");
    settings.Read(*file);
  }
  if (!options.server.empty()) settings.SERVER_LIST_URL = options.server;
  if (options.debug) settings.flavour = ServerListEnv::Flavour::Debug;
}

/// The ids of an account are its whole login, so no server may see those of another: each has its own folder.
std::string ProfileFor(const std::string& server_list_url, const std::optional<DateTime>& date) {
  // The folder's name is all that leads back to a player's account. With another hash or number of
  // digits, he would start in an empty folder.
  constexpr std::size_t kDigits = 16;
  if (server_list_url.empty() && date) return "sample-" + date->ToString("yyyy-MM-dd");
  return server_list_url.empty() ? "sample" : "server-" + ToHex(Sha256(server_list_url)).substr(0, kDigits);
}

/// The sites of a publisher to which the game's buttons lead.
void UseSamplePages(ServerListEnv& settings, const std::string& server) {
  const std::string pages = server + "HTML/" + LocalizeManager::Instance()->WebViewLanguageCode() + "/";
  // The numbers in braces stay in the address as they are, to be filled in when it is used.
  settings.CUSTOMER_URL = pages + "outside/support.html?code={0}&name={1}&paid={2}";
  settings.INQUIRY_URL = pages + "inquiry/";
  settings.SOCIAL_URL = pages + "outside/troupe.html";
  settings.COMMUNITY_URL = pages + "outside/players.html";
}

/// Without tidying up, which is no part of a start.
[[noreturn]] void EndAtOnce() { std::_Exit(0); }

struct EndAfterFirstFrame : Component {
  void OnFrameEnd() override { EndAtOnce(); }
};

}  // namespace

void Play(const Options& options) {
  // Stands before the engine and the settings, so that the time measured is that of a window
  // alone.
  if (options.first_frame == Options::FirstFrame::OfAnEmptyWindow) {
    AppWindow empty(kTitle, options.tall);
    empty.ShowNothing();
    EndAtOnce();
  }
  // The engine ends before these.
  std::optional<FolderLock> lock;
  // Locals end in reverse order: engine, sample server, window and then the lock, so the folder
  // stays locked until the others are gone.
  std::optional<AppWindow> window;
  std::optional<sample::Server> sample_server;
  Engine engine;
  ServerListEnv& settings = Service<ServerListEnv>();
  ReadSettings(options, settings);
  Service<PicturesFolder>().UseTheUsers();
  // Must come before the sample server's address goes into SERVER_LIST_URL. After that, the sample
  // world's folder would be named after a hash like that of a real server.
  Service<Folders>().UseTheUsers(ProfileFor(settings.SERVER_LIST_URL, options.date));
  lock.emplace(Service<Folders>().Data());

  // Opening a window takes a tenth of a second, in which the files can be gone through.
  auto prepared = std::async(std::launch::async, [&, accounts = DataPath("/sample-accounts.json")] {
    // The main thread leaves settings and sample_server alone until prepared.get(), so this thread
    // has them to itself. The path of the accounts was worked out before it began.
    Templates::Names();
    if (settings.SERVER_LIST_URL.empty()) sample_server.emplace(sample::Server::ForPlaying(accounts));
  });
  window.emplace(kTitle, options.tall);
  // Waits for the thread and throws here what went wrong in it. Only from here on may
  // sample_server be looked at.
  prepared.get();

  Service<Screen>().SetTall(options.tall);
  Service<Device>().UseThisMachine();
  Service<Notifications>().UseThisMachine();
  Service<Mixer>().OpenDevice();
  Service<WebPages>().use_web_engine = true;
  sample::FillBuiltIn();
  sample::PaintBesideTheFrames();
  if (sample_server) {
    const DateTime now = DateTime::Now();
    // Moves the clock by the distance between two days and so keeps the time of day. If now is
    // 15:00 and GameDay gives 30 March, asking for 1 April adds two days: 1 April, 15:00.
    if (options.date) sample_server->SetNow(now + (*options.date - sample::GameDay(now)));
    settings.SERVER_LIST_URL = sample_server->ServerListUrl();
    settings.is_sample_world = true;
    // When the splash stands, the language is known.
    AfterFrames(2, {engine.Kept(), [&] {
                      sample_server->DrawAhead(Util::ApiLanguageCode());
                      // The addresses hold the language's code, so they are set once now and again
                      // at each change of language.
                      const auto lead_there = [&] { UseSamplePages(settings, sample_server->Url()); };
                      lead_there();
                      LocalizeManager::Instance()->OnLanguageChanged.Add(engine.Kept(), lead_there);
                    }});
  }
  AfterFrames(2, {engine.Kept(), [&] {
                    RunJob([] { return sample::Paint("app_icon").value(); },
                           {engine.Kept(), [&](const std::optional<Picture>& icon) {
                              if (icon) window->SetIcon(*icon);
                            }});
                  }});
  LocalizeManager::Instance()->reports_missing_keys = options.debug;
  GameInitializer::LoadSplash();
  // Added just before Run, when the splash has been loaded, so that the frame which ends the
  // program belongs to the game.
  if (options.first_frame == Options::FirstFrame::OfTheGame) engine.Kept()->Add<EndAfterFirstFrame>();
  window->Run();
}

}  // namespace velumen
