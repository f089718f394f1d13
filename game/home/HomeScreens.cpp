/*
 * Holds the table of the home screens and looks up its rows by name. The set-up walks through all
 * of them, a switch needs one.
 */
#include "game/home/HomeScreens.h"

namespace velumen {
namespace {

using Music = HomeScreenKind::Music;

// The main screen must stay first, because the fallback below reads row 0.
constexpr HomeScreenKind kScreens[] = {
    {"Home", "HomeMainGameScreen", BarButton::Home, Music::Home},
    {"Story", "StoryGameScreen", BarButton::Story, Music::Home},
    {"Party", "PartyGameScreen", BarButton::Party, Music::Home},
    {"Gacha", "GachaGameScreen", BarButton::Gacha, Music::Home},
    {"Menu", "MenuGameScreen", BarButton::Menu, Music::Home},
    {"Ikusei", "IkuseiGameScreen", BarButton::none, Music::Training},
    {"Mission", "MissionGameScreen", BarButton::none, Music::Sparring},
    {"Event", "EventGameScreen"},
    {"MagicalHouse", "MagicalHouseGameScreen", BarButton::MagicalHouse, Music::Home},
};

}  // namespace

std::span<const HomeScreenKind> HomeScreens() { return kScreens; }

HomeScreenKind HomeScreenNamed(std::string_view name) {
  for (const HomeScreenKind& kind : kScreens) {
    if (kind.name == name) return kind;
  }
  // Leaves out button and music, so "Shop" would give "Home" with `none` and `Unchanged`.
  return {kScreens[0].name, kScreens[0].template_name};
}

}  // namespace velumen
