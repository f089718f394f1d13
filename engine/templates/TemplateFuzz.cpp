/*
 * Defines a template from arbitrary bytes and, if that succeeds, searches it for faults; a
 * `TemplateError` from the definition is an expected end.
 */
#include "engine/Engine.h"
#include "engine/templates/Templates.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  using namespace velumen;
  Engine engine;
  Templates& templates = Service<Templates>();
  try {
    templates.Define("Fuzzed", {reinterpret_cast<const char*>(data), size});
  } catch (const TemplateError&) { return 0; }
  // Accepts every name it is asked about.
  const auto any = [](std::string_view) { return true; };
  templates.FindFaults("Fuzzed", {any, any});
  return 0;
}
