#pragma once

#include "engine/values/DateTime.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Image;
class Label;

/// Before and after: the time of a pot that was hurried, or the coins of an exchange.
class IndoorTrainingResultWindow : public QxWindow {
 public:
  void TimeShorteningInit(TimeSpan beforeDiff, TimeSpan afterDiff, Callback<> closed);
  void ExchangeInit(int before, int after, Callback<> closed);

 private:
  void CommonInit(Callback<> closed);

  Link<Label> description{this, "description"}, beforeText{this, "before"}, afterText{this, "after"};
  Link<Object> enMark{this, "enMark"}, hourglass{this, "hourglass"}, remainingTimeLabel{this, "timeLabel"};
};

}  // namespace velumen
