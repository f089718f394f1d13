#include <benchmark/benchmark.h>

#include "engine/Engine.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"

namespace velumen {
namespace {

/// Twelve characters, and another text for each number.
std::string TextNumber(int number) {
  std::string text;
  for (int at = 0; at < 12; ++at)
    AppendCharacter(text, at == 5 ? U'，' : U'一' + (number * 7 + at * 131) % 1009);
  return text;
}

/// A thousand new labels are made, shaped, placed and given their quads. Their glyphs are drawn already.
void Labels1000(benchmark::State& state) {
  Engine engine;
  std::vector<std::string> texts;
  for (int number = 0; number < 1000; ++number) texts.push_back(TextNumber(number));
  const auto fill = [&](Object& page) {
    for (const std::string& text : texts) {
      const Ref<Label> label = page.AddChild("label")->Add<Label>();
      label->Node().place.SetSize({400, 46});
      label->SetText(text);
      benchmark::DoNotOptimize(label->GetMesh().Quads().data());
    }
  };
  fill(*engine.Kept()->AddChild("first"));

  for (auto _ : state) {
    const Ref<Object> page = engine.Kept()->AddChild("page");
    fill(*page);
    state.PauseTiming();
    page->Destroy();
    engine.Frame(0);
    state.ResumeTiming();
  }
}
BENCHMARK(Labels1000)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace velumen
