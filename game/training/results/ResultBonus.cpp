/*
 * Keeps bonus plates hidden until asked for: each public call in the header hands its own plate to
 * one shared helper, which fills both labels before switching the plate on.
 */
#include "game/training/results/ResultBonus.h"

#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"

namespace velumen::Ikusei {
namespace {

const Registered<ResultBonus> registered;

}  // namespace

void ResultBonus::Initialize() {
  for (const Ref<Object>& plate : plates) plate->SetActive(false);
}

void ResultBonus::ShowPlate(Object& plate, std::string_view name, std::string_view value) {
  plate.Child("name")->Find<Label>()->SetText(name);
  plate.Child("value")->Find<Label>()->SetText(value);
  plate.SetActive(true);
}

}  // namespace velumen::Ikusei
