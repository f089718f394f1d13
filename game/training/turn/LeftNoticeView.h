#pragma once

#include <deque>

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/training/model/NoticeInfo.h"
#include "game/training/model/ParamValue.h"

namespace velumen::Ikusei {

/// Changes of parameters that slide in from the left edge, one below the other. No screen has it at present.
class LeftNoticeView : public Component {
 public:
  void NoticeParamChange(std::string name, int param);
  /// Those above 0.
  void NoticeParamChange(const ParamValue& val);
  /// A notice of one parameter.
  void NoticeParamChange(const NoticeInfo& info);
  /// Ends those that are shown.
  void CompleteParamChange();

 private:
  Task ShowWaiting();
  void ShowOne(const std::string& text);

  TemplateLink slot{this, "slot"};
  std::deque<std::string> waiting;
  std::vector<Tween> seqList;  // since the column was last empty
  Running showing;
};

}  // namespace velumen::Ikusei
