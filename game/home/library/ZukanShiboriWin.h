#pragma once

#include "game/ui/filters/FilterWindow.h"

namespace velumen {

struct ZukanShibori;

/// The two albums (zukan): of partner cards, and of mini characters.
enum class ZukanType : int { Ikusei, Mission };

ZukanShibori& FilterOfAlbum(ZukanType type);

/// The filter window of an album.
class ZukanShiboriWin : public FilterWindow {
 public:
  /// Opens it.
  void Init(Callback<> end_callback, int tab_id, ZukanType type);

 private:
  void Commit() override;

  ZukanType zukan_type{};
};

}  // namespace velumen
