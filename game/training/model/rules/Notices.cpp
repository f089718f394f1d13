#include <algorithm>

#include "game/training/model/IkuseiDataManager.h"

namespace velumen::Ikusei {

void IkuseiDataManager::SetRemainingNotice(const Notices& notices) {
  for (const NoticeInfo& notice : notices) {
    if (notice.type != NoticeType::None) storage.remainingNoticeList.push_back(notice);
  }
}

NoticeInfo IkuseiDataManager::DequeueRemainigNotice() {
  Notices& waiting = storage.remainingNoticeList;
  if (waiting.empty()) return {};
  NoticeInfo first = std::move(waiting.front());
  waiting.erase(waiting.begin());
  return first;
}

int IkuseiDataManager::RemainingComebackNoticeNum() const {
  return std::ranges::count(storage.remainingNoticeList, true, &NoticeInfo::isNeededComeback);
}

}  // namespace velumen::Ikusei
