#include "game/training/places/garden/GardenHarvestBonus.h"

#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/training/model/IkuseiTexts.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/places/garden/GardenDataManager.h"

namespace velumen::Ikusei {

namespace {
const Registered<GardenHarvestBonus> registered;
}

void GardenHarvestBonus::Show(const GardenDataManager& run) {
  using enum GardenDataManager::HerbGrowthType;
  for (const ParamType param : IkuseiUtil::ParamTypeList) {
    const auto write = [&](const char* label, const std::string& text) {
      if (const Ref<Object> place = rows.at(ToInt(param) - 1)->Child(label))
        place->Find<Label>()->SetText(text);
    };
    write("budNumText", Format("×{0}", run.GetHarvestNum(param, Small)));
    write("herbNumText", Format("×{0}", run.GetHarvestNum(param, Big)));
    write("paramName", IkuseiUtil::GetParamName(param));
    write("paramPlusText", Format("+{0}", run.GetAddParam(param)));
  }
}

}  // namespace velumen::Ikusei
