#pragma once

#include <string>
#include <vector>

#include "game/data/DataManager.h"

namespace velumen {

class Json;

/// The pictures that announce something at home, as slides. Each is shown once.
class HomeNewsImageInfo {
 public:
  HomeNewsImageInfo() = default;
  /// Of the home answer.
  explicit HomeNewsImageInfo(const Json& answer);

  /// Those not seen yet, by their numbers.
  const std::vector<std::string>& GetImageName() const { return unread_image_name; }
  int NewsImageNum() const { return static_cast<int>(unread_image_name.size()); }

  /// All count as seen from now on.
  void Read();

 private:
  std::vector<std::string> all_image_name;
  std::vector<std::string> unread_image_name;
};

namespace DataManager {
inline HomeNewsImageInfo& home_news_image_info() { return Record<HomeNewsImageInfo>(); }
}  // namespace DataManager

}  // namespace velumen
