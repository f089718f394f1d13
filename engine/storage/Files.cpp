/*
 * Reads, writes and removes files, either at once or through a queue that one thread works off.
 * `Files` puts orders into the `Writer`, whose mutex guards the queue, and the thread carries out
 * the front one with the mutex released. Reads look for the newest order for their path before
 * they go to the disk. Results return to the caller's side as posted news. The destructor lets the
 * thread empty the queue before it joins it.
 */
#include "engine/storage/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <condition_variable>
#include <deque>
#include <system_error>
#include <thread>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/storage/Folders.h"
#include "engine/time/Patience.h"

namespace velumen {
namespace {

class OpenFile {
 public:
  OpenFile(const std::string& path, int flags)
      : number(open(path.c_str(), flags | O_CLOEXEC, S_IRUSR | S_IWUSR)) {}
  OpenFile(const OpenFile&) = delete;
  ~OpenFile() {
    if (number >= 0) close(number);
  }

  const int number;
};

// Reads `errno`, so nothing that may change it can come between the failed call and this.
bool Fail(const std::string& deed) {
  log::Error("cannot " + deed + ": " + std::generic_category().message(errno));
  return false;
}

// A write may take only a part of the bytes or be interrupted by a signal; the loop goes on with
// what is left.
bool WriteAll(int file, BytesView bytes) {
  while (!bytes.empty()) {
    const ssize_t written = write(file, bytes.data(), bytes.size());
    if (written < 0 && errno != EINTR) return false;
    if (written > 0) bytes.remove_prefix(written);
  }
  return true;
}

// Tells whether the name still leads to the file that is held open. While this writer waited for
// the lock, the one before it may have renamed or deleted that file.
bool IsStillAt(int file, const std::string& path) {
  struct stat held, named;
  return fstat(file, &held) == 0 && stat(path.c_str(), &named) == 0 && held.st_ino == named.st_ino;
}

// The name beside the file is always the same, so that kills leave no growing heap of halves. Two writers of
// one file therefore take turns by a lock.
bool WriteAndRename(const std::string& path, BytesView bytes, Durable durable) {
  const std::string beside = path + ".writing";
  while (true) {
    // Opened without O_TRUNC: another writer may be at work in this file until the lock is ours.
    // It is emptied only after that.
    const OpenFile file(beside, O_WRONLY | O_CREAT | O_NOFOLLOW);
    if (file.number < 0) return false;
    flock(file.number, LOCK_EX);
    if (!IsStillAt(file.number, beside)) continue;
    // The order matters: the bytes must be on the disk before the rename makes them the real file,
    // or a power cut could leave the new name with missing content. A kill alone does not lose
    // what the system has already taken, so `AgainstKill` goes without the sync.
    if (ftruncate(file.number, 0) == 0 && WriteAll(file.number, bytes) &&
        (durable == Durable::AgainstKill || fsync(file.number) == 0) &&
        rename(beside.c_str(), path.c_str()) == 0) {
      return true;
    }
    // `unlink` may overwrite the cause that `Fail` is going to log.
    const int cause = errno;
    unlink(beside.c_str());
    errno = cause;
    return false;
  }
}

}  // namespace

std::optional<Bytes> ReadFileNow(const std::string& path) {
  const OpenFile file(path, O_RDONLY);
  struct stat facts;
  if (file.number < 0 || fstat(file.number, &facts) != 0 || !S_ISREG(facts.st_mode)) return std::nullopt;
  Bytes bytes(facts.st_size, '\0');
  for (std::size_t have = 0; have < bytes.size();) {
    const ssize_t got = read(file.number, bytes.data() + have, bytes.size() - have);
    // The file became shorter after its size was taken. Cutting `bytes` to what was read also ends
    // the loop.
    if (got == 0) bytes.resize(have);
    if (got < 0 && errno != EINTR) return std::nullopt;
    if (got > 0) have += got;
  }
  return bytes;
}

bool WriteFileNow(const std::string& path, BytesView bytes, Durable durable) {
  const std::size_t slash = path.rfind('/');
  const std::string folder = slash == std::string::npos ? "." : path.substr(0, slash + 1);
  if (!MakeFolder(folder) || !WriteAndRename(path, bytes, durable)) return Fail("write " + path);
  // The rename is an entry in the folder, which needs a sync of its own to outlast a power cut.
  if (durable == Durable::AgainstPowerLoss) fsync(OpenFile(folder, O_RDONLY | O_DIRECTORY).number);
  return true;
}

struct Files::Writer {
  enum class Deed { Write, Remove, Report };
  struct Order {
    Deed deed;
    std::string path;
    Bytes bytes;
    Durable durable;
    Callback<bool> done;
    Errand errand;  // only if somebody waits for `done`
  };

  // Files in a temporary folder go with the engine, so they are not worth the wait for a sync.
  Order WriteOrder(std::string path, Bytes bytes, Callback<bool> done) const {
    const Durable durable = folders.AreTemporary() ? Durable::AgainstKill : Durable::AgainstPowerLoss;
    return {Deed::Write, std::move(path), std::move(bytes), durable, std::move(done)};
  }

  // Puts an order in the line and starts the thread with the first one. With `replaces_waiting` it
  // may take over the place of an earlier write instead. If somebody waits for `done` and patience
  // is endless, it returns only once the line is empty.
  void Add(Order order, bool replaces_waiting = false) {
    if (order.done.OwnerLives()) order.errand = news.BeginErrand();
    const bool is_awaited = order.errand.use_count() > 0 && Service<Patience>().is_endless;
    std::unique_lock lock(mutex);
    Order* waiting = replaces_waiting ? NewestFor(order.path) : nullptr;
    // The front order may be in the thread's hands without the mutex, so it is never exchanged. If
    // the newest order is a removal, the write goes behind it; in an earlier place its file would
    // be deleted again.
    if (waiting && waiting->deed == Deed::Write && waiting != &orders.front()) {
      std::swap(*waiting, order);
    } else {
      orders.push_back(std::move(order));
    }
    if (!thread.joinable()) thread = std::thread([this] { Work(); });
    // The thread and those who flush wait on the same condition, so waking just one could wake the
    // wrong one.
    changed.notify_all();
    if (is_awaited) changed.wait(lock, [this] { return orders.empty(); });
  }

  /// With the mutex held.
  Order* NewestFor(const std::string& path) {
    // Searched from the back, as the last order for a path decides what the file will be.
    for (auto order = orders.rbegin(); order != orders.rend(); ++order) {
      if (order->deed != Deed::Report && order->path == path) return &*order;
    }
    return nullptr;
  }

  static bool CarryOut(const Order& order) {
    if (order.deed == Deed::Write) return WriteFileNow(order.path, order.bytes, order.durable);
    // A report has nothing to do: reaching the front means that all before it is done. A file that
    // is already absent counts as removed.
    if (order.deed == Deed::Report || unlink(order.path.c_str()) == 0 || errno == ENOENT) return true;
    return Fail("remove " + order.path);
  }

  void Work() {
    std::unique_lock lock(mutex);
    while (true) {
      changed.wait(lock, [this] { return closing || !orders.empty(); });
      // Checked after `closing` too, so the thread ends only when no order is left.
      if (orders.empty()) return;
      // The reference stays valid without the mutex, because a deque does not move its elements
      // when others are added at the end.
      Order& order = orders.front();  // it stays in the line while it is written, for those who read
      lock.unlock();
      const bool went_well = CarryOut(order);
      lock.lock();
      if (order.errand.use_count() > 0) {
        // Posted before the order leaves the line, so whoever waits for an empty line finds the
        // news already sent.
        news.Post({files, [done = std::move(order.done), errand = std::move(order.errand), went_well] {
                     done(went_well);
                   }});
      }
      orders.pop_front();
      changed.notify_all();
    }
  }

  Files* files;
  News& news = Engine::Get().news;
  Folders& folders = Service<Folders>();  // asked for here, so that a temporary folder outlasts this writer
  std::mutex mutex;
  std::condition_variable changed;
  std::deque<Order> orders;
  bool closing = false;
  std::thread thread;
};

Files::Files() : writer(new Writer{this}) {}

Files::~Files() {
  {
    const std::lock_guard lock(writer->mutex);
    writer->closing = true;
    writer->changed.notify_all();
  }
  if (writer->thread.joinable()) writer->thread.join();
}

std::optional<Bytes> Files::Read(const std::string& path) const {
  {
    const std::lock_guard lock(writer->mutex);
    if (const Writer::Order* order = writer->NewestFor(path)) {
      // A waiting removal hides the file that is still on the disk.
      return order->deed == Writer::Deed::Write ? std::optional(order->bytes) : std::nullopt;
    }
  }
  return ReadFileNow(path);
}

bool Files::Exists(const std::string& path) const {
  {
    const std::lock_guard lock(writer->mutex);
    if (const Writer::Order* order = writer->NewestFor(path)) return order->deed == Writer::Deed::Write;
  }
  struct stat facts;
  return stat(path.c_str(), &facts) == 0 && S_ISREG(facts.st_mode);
}

void Files::Write(std::string path, Bytes bytes, Callback<bool> done) {
  writer->Add(writer->WriteOrder(std::move(path), std::move(bytes), std::move(done)));
}

void Files::WriteLatest(std::string path, Bytes bytes, Callback<bool> done) {
  writer->Add(writer->WriteOrder(std::move(path), std::move(bytes), std::move(done)),
              /*replaces_waiting=*/true);
}

void Files::Remove(std::string path) { writer->Add({Writer::Deed::Remove, std::move(path)}); }

void Files::WhenWritten(Callback<> done) {
  if (Service<Patience>().is_endless) Flush();
  std::unique_lock lock(writer->mutex);
  const bool idle = writer->orders.empty();
  // `done` may call `Files` again, which would lock up if the mutex were still held.
  lock.unlock();
  if (idle) return done();
  writer->Add({.deed = Writer::Deed::Report, .done = {this, [done] { done(); }}});
}

void Files::Flush() {
  std::unique_lock lock(writer->mutex);
  writer->changed.wait(lock, [this] { return writer->orders.empty(); });
}

}  // namespace velumen
