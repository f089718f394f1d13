/*
 * Runs work on threads that are added on demand and sends each outcome back through the news.
 * `Run` queues a job, `Work` takes it from the front on a pool thread, and `Do` carries it out and
 * posts its callback. One mutex guards the queue, the idle count and `closing`.
 */
#include "engine/time/Jobs.h"

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <thread>

#include "engine/time/Patience.h"

namespace velumen {

struct Jobs::Pool {
  struct Job {
    std::function<void()> work;
    Callback<bool> done;
    std::source_location from;
    Errand errand;
  };

  void Do(Job job) {
    // Taken out of the job, the work is destroyed with its captures on this thread, before the
    // outcome is posted.
    const bool went_well = Guarded(job.from, std::exchange(job.work, nullptr));
    news.Post(
        {jobs, [done = std::move(job.done), errand = std::move(job.errand), went_well] { done(went_well); }});
  }

  void Work() {
    std::unique_lock lock(mutex);
    while (true) {
      ++idle;
      changed.wait(lock, [this] { return closing || !waiting.empty(); });
      --idle;
      if (closing) return;
      Job job = std::move(waiting.front());
      waiting.pop_front();
      lock.unlock();
      Do(std::move(job));
      lock.lock();
    }
  }

  Jobs* jobs;
  News& news = Engine::Get().news;
  // `hardware_concurrency` may answer 0.
  const std::size_t most_threads = std::max(2u, std::thread::hardware_concurrency());
  std::mutex mutex;
  std::condition_variable changed;
  std::deque<Job> waiting;
  std::size_t idle = 0;
  bool closing = false;
  std::vector<std::thread> threads;
};

Jobs::Jobs() : pool(new Pool{this}) {}

Jobs::~Jobs() {
  {
    // Released before the joins, since a waking thread needs the mutex to see `closing`.
    const std::lock_guard lock(pool->mutex);
    pool->closing = true;
  }
  pool->changed.notify_all();
  for (std::thread& thread : pool->threads) thread.join();
}

void Jobs::Run(std::function<void()> work, Callback<bool> done, std::source_location from) {
  Pool::Job job{std::move(work), std::move(done), from, pool->news.BeginErrand()};
  if (Service<Patience>().is_endless) return pool->Do(std::move(job));
  const std::lock_guard lock(pool->mutex);
  pool->waiting.push_back(std::move(job));
  // A woken thread counts as idle until it takes its job, so compare with the whole queue: two
  // waiting and one idle call for another thread.
  if (pool->waiting.size() > pool->idle && pool->threads.size() < pool->most_threads) {
    pool->threads.emplace_back([this] { pool->Work(); });
  }
  pool->changed.notify_one();
}

}  // namespace velumen
