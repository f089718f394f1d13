/*
 * Builds the master tables from a file and keeps them by index. Table classes register themselves
 * before `main`; `BuildTables` then builds those that the file reaches on all cores, and either
 * gives them all or throws. `PutAll` stores such a result, while `PutLate` keeps only the file and
 * lets `Get` build each table when it is first asked for.
 */
#include "game/data/tables/TableStore.h"

#include <algorithm>
#include <atomic>
#include <mutex>
#include <thread>

#include "engine/Engine.h"
#include "engine/base/TypeName.h"

namespace velumen {
namespace {

/// Filled before `main` begins, and only read afterwards.
std::vector<TableKind>& Registered() {
  // Registrations run from the static initialisers of many files in no fixed order, so the list is
  // made on first use.
  static std::vector<TableKind> kinds;
  return kinds;
}

/// The largest first, so that no core starts on a long table when the others are nearly done.
std::vector<const TableKind*> InWorkingOrder(std::span<const TableKind> kinds, const MasterDataFile& file) {
  std::vector<const TableKind*> order;
  for (const TableKind& kind : kinds) {
    if (kind.index < file.MasterLength()) order.push_back(&kind);
  }
  std::ranges::sort(order, std::greater{},
                    [&](const TableKind* kind) { return file.DataLength(kind->index); });
  return order;
}

}  // namespace

std::span<const TableKind> TableKinds() { return Registered(); }

void detail::AddTableKind(const TableKind& kind) {
  if (std::ranges::count(Registered(), kind.index, &TableKind::index)) {
    // Thrown before `main`, this ends the program at start.
    throw std::logic_error(TypeName(*kind.type) + " has the index of another table");
  }
  Registered().push_back(kind);
}

void* detail::TableAt(int index, const std::type_info& type) {
  return Service<TableStore>().Get(index, type);
}

std::shared_ptr<void> BuildTable(const TableKind& kind, const MasterDataFile& file, int index) {
  try {
    std::shared_ptr<void> table = kind.make();
    kind.read(table.get(), file.Master(index));
    // Whatever standard exception the reading throws becomes a `TableError` that names the table,
    // so callers need to catch only that.
    return table;
  } catch (const std::exception& error) { throw TableError(TypeName(*kind.type) + ": " + error.what()); }
}

BuiltTables BuildTables(std::span<const TableKind> kinds, const MasterDataFile& file) {
  const std::vector<const TableKind*> order = InWorkingOrder(kinds, file);
  BuiltTables built(file.MasterLength());
  std::atomic<std::size_t> next = 0;
  std::once_flag first_failure;
  std::exception_ptr failure;

  const auto work = [&] {
    try {
      // The counter gives each turn to one thread. `built` already has its full size and each kind
      // its own slot, so the writes need no lock.
      for (std::size_t turn = next++; turn < order.size(); turn = next++) {
        const TableKind& kind = *order[turn];
        built[kind.index] = BuildTable(kind, file, kind.index);
      }
    } catch (...) {
      // The others finish their present table and then find no turn left. Nothing may escape here,
      // as an exception that leaves a thread ends the program.
      next = order.size();
      std::call_once(first_failure, [&] { failure = std::current_exception(); });
    }
  };
  {
    // Leaving this block joins the helpers, so `failure` and `built` are read only when all have
    // finished. If the number of cores is unknown it is 0, and the calling thread does all the
    // work.
    std::vector<std::jthread> helpers;
    for (unsigned core = 1; core < std::thread::hardware_concurrency(); ++core) helpers.emplace_back(work);
    work();
  }
  if (failure) std::rethrow_exception(failure);
  return built;
}

void* TableStore::Get(int index, const std::type_info& type) {
  // The registration is looked up only while the slot is empty; later calls return the stored
  // table directly.
  if (index >= std::ssize(tables) || !tables[index]) {
    const auto kind = std::ranges::find(Registered(), index, &TableKind::index);
    if (kind == Registered().end() || *kind->type != type) {
      throw std::logic_error(TypeName(type) + " lacks its RegisterTable");
    }
    Put(index, make_missing ? make_missing(*kind) : kind->make());
  }
  return tables[index].get();
}

void TableStore::Put(int index, std::shared_ptr<void> table) {
  if (index >= std::ssize(tables)) tables.resize(index + 1);
  tables[index] = std::move(table);
}

void TableStore::PutAll(BuiltTables built) {
  for (int index = 0; index < std::ssize(built); ++index) {
    // A null slot leaves the stored table at that index as it was.
    if (built[index]) Put(index, std::move(built[index]));
  }
}

void TableStore::PutLate(std::shared_ptr<const MasterDataFile> file) {
  // Clearing makes `Get` build every table anew. The function shares ownership of the file, which
  // thus lives as long as tables may still be built from it; a bad cell shows only at the first
  // use of its table.
  tables.clear();
  make_missing = [file = std::move(file)](const TableKind& kind) {
    return kind.index < file->MasterLength() ? BuildTable(kind, *file, kind.index) : kind.make();
  };
}

}  // namespace velumen
