#include "engine/time/News.h"

#include <chrono>
#include <condition_variable>

namespace velumen {

// Errands may be let go of by threads that outlast the engine, so all of them share it.
struct News::Inbox {
  std::mutex mutex;
  std::condition_variable changed;
  std::vector<Callback<>> callbacks;
  int under_way = 0;
};

std::shared_ptr<News::Inbox> News::MakeInbox() { return std::make_shared<Inbox>(); }

// What was never delivered may hold errands, and those hold the inbox.
News::~News() {
  std::vector<Callback<>> dropped;
  std::lock_guard lock(inbox->mutex);
  dropped.swap(inbox->callbacks);
}

void News::Post(Callback<> callback) {
  std::lock_guard lock(inbox->mutex);
  inbox->callbacks.push_back(std::move(callback));
  inbox->changed.notify_all();
}

Errand News::BeginErrand() {
  {
    std::lock_guard lock(inbox->mutex);
    ++inbox->under_way;
  }
  return Errand(inbox.get(), [inbox = inbox](void*) {
    std::lock_guard lock(inbox->mutex);
    --inbox->under_way;
    inbox->changed.notify_all();
  });
}

bool News::AnyUnderWay() const {
  std::lock_guard lock(inbox->mutex);
  return inbox->under_way > 0;
}

void News::WaitForNews(double seconds) const {
  std::unique_lock lock(inbox->mutex);
  inbox->changed.wait_for(lock, std::chrono::duration<double>(seconds),
                          [this] { return !inbox->callbacks.empty() || inbox->under_way == 0; });
}

void News::Deliver() {
  std::vector<Callback<>> arrived;
  {
    std::lock_guard lock(inbox->mutex);
    arrived.swap(inbox->callbacks);
  }
  for (const Callback<>& callback : arrived) callback();
}

}  // namespace velumen
