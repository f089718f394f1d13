#pragma once

#include <span>
#include <string_view>

namespace velumen {

/// The buttons of the lower bar.
enum class BarButton { none = -1, Home, Story, Party, Gacha, Menu, MagicalHouse };

/// What the home scene knows of one of its screens.
struct HomeScreenKind {
  enum class Music { Unchanged, Home, Training, Sparring };

  std::string_view name;
  std::string_view template_name;
  BarButton button = BarButton::none;
  Music music = Music::Unchanged;
};

/// In the order in which they are set up.
std::span<const HomeScreenKind> HomeScreens();
/// Any other name means the main screen, without a button and without music.
HomeScreenKind HomeScreenNamed(std::string_view name);

}  // namespace velumen
