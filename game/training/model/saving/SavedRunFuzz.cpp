/*
 * Feeds arbitrary bytes to the decoder of a saved run. Bytes that decode are checked, turned into
 * a state, counted and encoded again, and on that second path only a `DamagedRecord` may be
 * thrown.
 */
#include <cstdlib>

#include "engine/Engine.h"
#include "game/training/model/saving/CheckList.h"
#include "game/training/model/saving/IkuseiSaveData.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  using namespace velumen::Ikusei;
  const auto record = IkuseiSaveData::Decode({reinterpret_cast<const char*>(data), size});
  if (!record) return 0;
  velumen::Engine engine;
  IkuseiUtil::IsSafe(*record);
  try {
    // What was accepted can be saved again.
    IkuseiSaveData again;
    again.SetState(record->State());
    if (!IkuseiUtil::CountValue(again)) std::abort();
    again.Encode();
  } catch (const DamagedRecord&) {}
  return 0;
}
