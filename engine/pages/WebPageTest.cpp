/*
 * Runs a real web engine against a small HTTP server in the same program and checks what passes
 * between page and game. The fixture sets up the server's routes, starts listening, and makes a
 * page whose callbacks, like the device's requests to open a browser, all append to one list,
 * `heard`. The tests wait with `Hears`, which plays the engine until a text turns up in that list
 * and then takes it out. What a test does not wait for stays in the list and can satisfy a later
 * wait.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <semaphore>

#include "engine/device/Device.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Renderer.h"
#include "engine/pages/WebPage.h"
#include "engine/testing/EngineFixture.h"
#include "engine/testing/Listening.h"
#include "engine/testing/Player.h"
#include "engine/text/Keyboard.h"

namespace velumen {
namespace {

constexpr const char* kPage =
    R"(<!doctype html><meta charset="utf-8"><body style="margin:0;background:#f00;height:5000px">
  <a href="https://elsewhere.example/shop" style="display:block;height:100px">條款</a>
  <script>app.send('hello WHO'); onscroll = () => app.send('scrolled')</script>)";

struct WebPageTest : EngineFixture {
  WebPageTest() {
    // The request's own header takes the place of WHO, so "hello sage" shows that the headers
    // given to `Open` reach the server.
    server.Get("/terms", [](const httplib::Request& in, httplib::Response& out) {
      std::string html = kPage;
      out.set_content(html.replace(html.find("WHO"), 3, in.get_header_value("x-who")), "text/html");
    });
    server.Get("/form", [](const httplib::Request&, httplib::Response& out) {
      out.set_content(
          R"html(<meta charset="utf-8"><textarea style="height:150px" oninput="app.send(value)"></textarea>)html",
          "text/html");
    });
    listening.emplace(server);
    Service<WebPages>().use_web_engine = true;
    scene->Add<Canvas>();
    page = scene->AddChild("page")->Add<WebPage>();
    page->Node().place.SetSize({400, 400});
    page->OnLoaded.Add(this, [this] { heard.push_back("loaded"); });
    page->OnFailed.Add(this, [this] { heard.push_back("failed"); });
    page->OnMessage.Add(this, [this](const std::string& text) { heard.push_back(text); });
    Service<Device>().OnOpenInBrowser.Add(this, [this](const std::string& url) { heard.push_back(url); });
  }

  /// The page lives in another process, which does not go by the test clock.
  bool Hears(const std::string& what, double patience = 30) {
    // The sleep is in real time and gives the page's process a chance to work between two checks.
    // `std::erase` takes out all equal entries at once, so the same text must arrive anew to be
    // heard again.
    return PlayUntil([&] { return usleep(10'000), std::erase(heard, what) > 0; }, patience);
  }

  // Members are destroyed from last to first, so `listening` goes before the server it was made
  // from.
  httplib::Server server;
  std::optional<Listening> listening;
  Ref<WebPage> page;
  std::vector<std::string> heard;
};

TEST_F(WebPageTest, ShowsAPageThatSpeaksScrollsAndSendsForeignLinksToTheBrowser) {
  page->Open("http" + listening->At("/terms"), {{"x-who", "sage"}});
  ASSERT_TRUE(Hears("loaded"));
  EXPECT_TRUE(Hears("hello sage"));
  EXPECT_TRUE(PlayUntil(
      [] {
        const Picture screen = Service<Renderer>().TakePicture();
        // Four bytes a pixel: this is column 360 of row 800, and its first three bytes must be the
        // page's red. The length 3 is needed because the text holds zero bytes.
        return screen.pixels.substr(4 * (screen.width * 800 + 360), 3) == std::string("\xFF\0\0", 3);
      },
      10));
  page->RunScript("app.send(6 * 7)");
  EXPECT_TRUE(Hears("42"));
  player::TapAt({0, 150});
  EXPECT_TRUE(Hears("https://elsewhere.example/shop"));
  page->RunScript("document.querySelector('a').click()");  // one for each tap
  player::Drag("page", {0, 150});
  EXPECT_TRUE(Hears("scrolled"));
  // The first wait took out the tap's entry, so one found now would come from the scripted click
  // or the drag. Absence has to be waited out in full, hence the shorter patience.
  EXPECT_FALSE(Hears("https://elsewhere.example/shop", 1));
}

struct Process {
  explicit Process(const std::string& folder) {
    std::string id;
    // The line begins with the id, the name in parentheses, the state and the parent's id. If the
    // process has ended meanwhile, nothing is read and `parent` stays 0, which ends the climb in
    // `PageProcesses`.
    std::ifstream(folder + "/stat") >> id >> name >> state >> parent;
  }
  std::string name, state;
  pid_t parent = 0;
};

/// The pages' processes that this program has started and that still run. In a sandbox others stand between.
int PageProcesses() {
  int count = 0;
  for (const auto& entry : std::filesystem::directory_iterator("/proc")) {
    const Process process(entry.path());
    // Entries of /proc that are no processes have no such file and drop out here with an empty
    // name. State Z is a process that has ended but that its parent has not yet collected.
    if (process.name != "(WPEWebProcess)" || process.state == "Z") continue;
    pid_t above = process.parent;
    while (above > 1 && above != getpid()) above = Process("/proc/" + std::to_string(above)).parent;
    count += above == getpid();
  }
  return count;
}

TEST_F(WebPageTest, ClosingAPageEndsItsProcess) {
  page->Open("http" + listening->At("/terms"));
  ASSERT_TRUE(Hears("loaded"));
  // Without this the last check would also pass if `PageProcesses` never recognised a page.
  ASSERT_GT(PageProcesses(), 0);
  page->Close();
  EXPECT_TRUE(PlayUntil([] { return usleep(10'000), PageProcesses() == 0; }, 3));
}

TEST_F(WebPageTest, APageThatIsMissingOrNotOursFails) {
  for (const std::string& url : {"http" + listening->At("/none"), std::string("https://elsewhere.example/"),
                                 std::string("file:///etc/passwd")}) {
    page->Open(url);
    EXPECT_TRUE(Hears("failed")) << url;
    EXPECT_FALSE(page->GetSprite());
  }
}

TEST_F(WebPageTest, APageThatNeverAnswersIsGivenUp) {
  // The handler blocks on this, so the request stays unanswered until the test releases it.
  std::binary_semaphore given_up(0);
  server.Get("/silent", [&](const httplib::Request&, httplib::Response&) { given_up.acquire(); });
  Service<WebPages>().longest_load = 0.1;
  page->Open("http" + listening->At("/silent"));
  EXPECT_TRUE(Hears("failed"));
  // Lets the handler return; otherwise its thread would still be blocked when the server is taken
  // down.
  given_up.release();
}

TEST_F(WebPageTest, AFormTakesTheKeysUntilEscape) {
  page->Open("http" + listening->At("/form"));
  ASSERT_TRUE(Hears("loaded"));
  const Keyboard& keyboard = Service<Keyboard>();
  EXPECT_FALSE(keyboard.Caret());
  player::TapAt({-50, 50});
  // The caret appears only once the page's process has reacted to the tap, so the keys have to
  // wait for it.
  ASSERT_TRUE(PlayUntil([&] { return usleep(10'000), keyboard.Caret().has_value(); }, 30));
  keyboard.Type("燈籠x");
  keyboard.Press(EditKey::Backspace);
  keyboard.Press(EditKey::Left);
  keyboard.Press(EditKey::Enter);
  // Backspace takes the x, Left puts the caret between the two characters, and Enter breaks the
  // line there. The page sends its whole text after each input, so earlier states are in the list
  // too.
  EXPECT_TRUE(Hears("燈\n籠"));
  keyboard.Press(EditKey::Escape);
  EXPECT_TRUE(PlayUntil([&] { return usleep(10'000), !keyboard.Caret(); }, 30));
}

}  // namespace
}  // namespace velumen
