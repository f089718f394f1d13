/*
 * Prepares tables, clock and tutorial state before each test, and gives access to sample answers
 * and data files.
 */
#include "game/data/player/testing/PlayerFixture.h"

#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "sample/server/Calendar.h"

namespace velumen {

PlayerFixture::PlayerFixture() {
  UseSampleTables();
  // The clock and the answers both take their time from `SampleNow`, so that dates in the answers
  // fit the clock.
  DataManager::SetServerTime(sample::SampleNow());
  Util::SaveInt(PPKeys::TUTORIAL, TutorialUtil::tutorial_end_value);
}

Json PlayerFixture::Sample(std::string_view name) {
  // A name without a sample answer fails here, at `value()`.
  return sample::SampleAnswer(name, sample::SampleNow()).value();
}

std::string PlayerFixture::FileText(std::string_view name) {
  return Service<Files>().Read(DataPath(name)).value_or("(none)");
}

void PlayerFixture::SetFile(std::string_view name, std::string bytes) {
  Service<Files>().Write(DataPath(name), std::move(bytes));
}

}  // namespace velumen
