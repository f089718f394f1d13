#include "sample/Command.h"

#include <atomic>
#include <csignal>
#include <set>

#include "engine/assets/Bundle.h"
#include "engine/storage/Files.h"
#include "engine/values/Strings.h"
#include "sample/Workers.h"
#include "sample/painter/Asked.h"
#include "sample/painter/Check.h"
#include "sample/painter/FigureCutter.h"
#include "sample/painter/Film.h"
#include "sample/painter/Painter.h"
#include "sample/painter/Svg.h"
#include "sample/server/Server.h"
#include "sample/voices/Voices.h"

namespace velumen::sample {
namespace {

constexpr const char* kUsage = R"(tools/sample draw NAME OUT.png [--cn]   one picture; of a film also OUT.mp4
tools/sample parts NAME FOLDER [--cn]   a figure cut into its parts, and figure.json
tools/sample say NAME OUT.wav           one voice
tools/sample check                      every asked picture is answered and has all its drawings
tools/sample serve PORT [ACCOUNTS_FILE] the server by itself, until Ctrl-C
)";

void Save(const std::string& path, BytesView bytes) {
  if (!WriteFileNow(path, bytes, Durable::AgainstKill)) throw std::runtime_error("Cannot write " + path);
}

Recipe RecipeOf(const std::string& name) {
  auto recipe = FindRecipe(name);
  if (!recipe) throw std::runtime_error("No line of sample/look/*/pictures.txt fits " + name);
  return *recipe;
}

void Draw(const std::string& name, const std::string& out, Language language) {
  const Recipe recipe = RecipeOf(name);
  const bool as_film = recipe.film_seconds > 0 && out.ends_with(".mp4");
  Save(out, as_film ? MakeFilm(recipe, language) : ToPng(Paint(name, language).value()));
}

void Parts(const std::string& name, const std::string& folder, Language language) {
  const Recipe recipe = RecipeOf(name);
  if (recipe.rig.empty()) throw std::runtime_error(name + " is one picture");
  const Bundle bundle = Bundle::Open(CutFigure(name, recipe, language)).value();
  for (const Bundle::Asset& asset : bundle.Assets()) {
    if (asset.kind == AssetKind::Figure) {
      Save(folder + "/figure.json", asset.data);
    } else {
      Save(folder + asset.name.substr(name.size()) + ".png", ToPng(UnpackPicture(asset.data).value()));
    }
  }
}

void Say(const std::string& name, const std::string& out) {
  const auto voice = Voice(name);
  if (!voice) throw std::runtime_error(name + " is not the name of a voice");
  Save(out, *voice);
}

void Check() {
  std::set<std::string> unique(AskedPictures().begin(), AskedPictures().end());
  unique.insert(SpelledOutPictures().begin(), SpelledOutPictures().end());
  const std::vector<std::string> names(unique.begin(), unique.end());
  std::atomic<int> faults = 0;
  SideBySide(names.size(), [&](std::size_t i) {
    for (const std::string& fault : FaultsOfPicture(names[i])) {
      fmt::print("{}: {}\n", names[i], fault);
      ++faults;
    }
  });
  if (faults > 0) throw std::runtime_error(fmt::format("{} faults", faults.load()));
  fmt::print("All {} names are answered.\n", names.size());
}

void Serve(int port, const std::string& accounts_file) {
  sigset_t endings;
  sigemptyset(&endings);
  sigaddset(&endings, SIGINT);
  sigaddset(&endings, SIGTERM);
  pthread_sigmask(SIG_BLOCK, &endings, nullptr);  // before the server's threads are born

  Server::Options options = Server::ForPlaying(accounts_file);
  options.port = port;
  options.hidden = false;  // a player's folder is named after the address
  Server server(options);
  server.DrawAhead("cht");
  fmt::print("./play --server {}\n", server.ServerListUrl());
  std::fflush(stdout);
  int ending = 0;
  sigwait(&endings, &ending);
}

}  // namespace

int RunCommand(std::vector<std::string> words) try {
  const Language language = std::erase(words, "--cn") ? Language::Simplified : Language::Traditional;
  const auto is = [&](const char* command, std::size_t arguments) {
    return words.size() == arguments + 1 && words[0] == command;
  };
  if (is("draw", 2)) {
    Draw(words[1], words[2], language);
  } else if (is("parts", 2)) {
    Parts(words[1], words[2], language);
  } else if (is("say", 2)) {
    Say(words[1], words[2]);
  } else if (is("check", 0)) {
    Check();
  } else if (is("serve", 1) || is("serve", 2)) {
    Serve(ParseInt(words[1]), words.size() > 2 ? words[2] : "");
  } else {
    fmt::print(stderr, "{}", kUsage);
    return 2;
  }
  return 0;
} catch (const std::exception& error) {
  fmt::print(stderr, "{}\n", error.what());
  return 1;
}

}  // namespace velumen::sample
