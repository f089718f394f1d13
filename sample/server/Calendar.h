#pragma once

#include <optional>

#include "engine/values/Json.h"

/// The sample answers were written for one moment. This keeps them true on any other day.
namespace velumen::sample {

/// That moment: 2026-12-26 12:00:00, a Saturday.
DateTime SampleNow();

/// The midnight before the game day that holds this moment. A game day begins at 04:00.
DateTime GameDay(DateTime moment);

/// The file "sample/answers/NAME.json" as it reads at `now`. None if there is no such file.
std::optional<Json> SampleAnswer(std::string_view name, DateTime now);

}  // namespace velumen::sample
