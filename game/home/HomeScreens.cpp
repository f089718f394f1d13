#include "game/home/HomeScreens.h"

#include "game/home/Features.h"

namespace velumen {
namespace {

using Music = HomeScreenKind::Music;

constexpr HomeScreenKind kScreens[] = {
    {"Home", "HomeMainGameScreen", BarButton::Home, Music::Home},
    {"Story", "StoryGameScreen", BarButton::Story, Music::Home},
    {"Party", "PartyGameScreen", BarButton::Party, Music::Home, "PartySelectorController"},
    {"Gacha", "GachaGameScreen", BarButton::Gacha, Music::Home},
    {"Menu", "MenuGameScreen", BarButton::Menu, Music::Home},
    {"Ikusei", "IkuseiGameScreen", BarButton::none, Music::Training},
    {"Mission", "MissionGameScreen", BarButton::none, Music::Sparring, "MissionScreenController"},
    {"Event", "EventGameScreen"},
    {"MagicalHouse", "MagicalHouseGameScreen", BarButton::MagicalHouse, Music::Home},
};

}  // namespace

bool HomeScreenKind::Exists() const {
  return HasFeature(template_name) && (content.empty() || HasFeature(content));
}

std::span<const HomeScreenKind> HomeScreens() { return kScreens; }

HomeScreenKind HomeScreenNamed(std::string_view name) {
  for (const HomeScreenKind& kind : kScreens) {
    if (kind.name == name) return kind;
  }
  return {kScreens[0].name, kScreens[0].template_name};
}

}  // namespace velumen
