/*
 * Drives arbitrary bytes through reading the list, planning the downloads, adding due releases and
 * naming the files. The bytes are deflated first, so that they get past `Inflate` to the
 * MessagePack reader.
 */
#include <cstdint>

#include "engine/storage/Compression.h"
#include "game/resources/content/DownloadPlan.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  using namespace velumen;
  const auto list = ReadAssetList(Deflate({reinterpret_cast<const char*>(data), size}, 1));
  if (!list) return 0;
  // Names of even length count as cached, so both answers occur without a disk.
  const auto is_cached = [](const std::string& name) { return name.size() % 2 == 0; };
  std::optional<DownloadPlan> plan = DownloadPlan::Compare(*list, 1, DateTime(2024, 5, 1), is_cached);
  if (!plan) return 0;
  plan->AddDueReleases({}, is_cached);
  for (const auto& entry : plan->GetDownloadFiles()) {
    FileAssetList::MakeReservationName(entry.filename, entry.reservationDate);
  }
  return 0;
}
