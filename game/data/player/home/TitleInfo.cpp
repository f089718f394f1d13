/*
 * Turns the title scene's answer into a record, with a fallback for each missing key, and copies
 * the name of the terms' page into the preferences.
 */
#include "game/data/player/home/TitleInfo.h"

#include "engine/values/Json.h"
#include "game/core/preferences/Preferences.h"

namespace velumen {
namespace {

// Expects [x, y]; a missing pair gives a default `Vec2`.
Vec2 Position(const Json* pair) {
  return pair ? Vec2{(*pair)[0].As<float>(), (*pair)[1].As<float>()} : Vec2{};
}

}  // namespace

TitleInfo::TitleInfo(const Json& answer)
    : title_image_name(answer.Get("title_image", "")),
      logo_name(answer.Get("logo_name", "")),
      logo_coord(Position(answer.Find("logo_coord"))),
      tap_name(answer.Get("tap_name", "")),
      tap_coord(Position(answer.Find("tap_coord"))),
      color_coord(answer.Get("color_coord", "")),
      af_status(answer.Get("af_status", 0)),
      af_game_end_time(answer.Get("af_game_end_time", DateTime::Max())) {
  const Json* terms = answer.Find("service_term");
  if (!terms) return;
  service_term = {terms->Get("id", -1), terms->Get("html_name", "")};
  // An empty page name still leaves `service_term` set, but the name saved earlier stays in the
  // preferences.
  if (service_term->html_name.empty()) return;
  Util::SaveString(PPKeys::ServiceTermHtml, service_term->html_name);
  Util::Save();
}

}  // namespace velumen
