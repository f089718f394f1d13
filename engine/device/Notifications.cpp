/*
 * Keeps a plan of messages by id and hands out those whose time has come. Changes to the plan are
 * written to Preferences as JSON, all of it each time, and the constructor reads it from there.
 * KeepWatch has to be called regularly, as nothing here runs by itself; its events reach the
 * desktop once UseThisMachine has connected them to libnotify.
 */
#include "engine/device/Notifications.h"

#include <libnotify/notify.h>

#include <algorithm>
#include <memory>
#include <utility>
#include <vector>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/storage/Preferences.h"
#include "engine/values/Json.h"

namespace velumen {
namespace {

constexpr std::string_view kPlanKey = "planned_notifications";

/// What the desktop shows for us, so that it can be taken down again.
class DesktopMessages {
 public:
  void Show(const Notifications::Channel& channel, const Notifications::Message& message) {
    // The library is started by the first message. If that fails, this message is dropped and the
    // next one tries again.
    if (!notify_is_initted() && !notify_init(channel.name.c_str())) return;
    Shown one(notify_notification_new(message.title.c_str(), message.text.c_str(), nullptr), g_object_unref);
    notify_notification_set_hint(one.get(), "desktop-entry", g_variant_new_string(channel.id.c_str()));
    // The handle is kept because closing the message needs it; one that was not shown is released
    // here.
    if (notify_notification_show(one.get(), nullptr)) shown.push_back(std::move(one));
  }

  void Remove() {
    for (const Shown& one : std::exchange(shown, {})) notify_notification_close(one.get(), nullptr);
  }

 private:
  using Shown = std::unique_ptr<NotifyNotification, decltype(&g_object_unref)>;
  std::vector<Shown> shown;
};

}  // namespace

Notifications::Notifications() {
  try {
    const Json stored = Json::Parse(Service<Preferences>().GetText(kPlanKey, "[]"));
    // An error part-way leaves the entries read before it in the plan.
    for (const Json& one : stored.Items()) {
      planned[one.Get<int>("id")] = {DateTime::FromTicks(one.Get<std::int64_t>("ticks")),
                                     one.Get<std::string>("title"), one.Get<std::string>("text")};
    }
  } catch (const JsonError&) { log::Warning("The planned notifications can't be read"); }
}

void Notifications::UseThisMachine() {
  // Owned by both handlers together, so it lives as long as either.
  const auto desktop = std::make_shared<DesktopMessages>();
  OnShow.Add(this, [this, desktop](const Message& message) { desktop->Show(channel, message); });
  OnRemoveShown.Add(this, [desktop] { desktop->Remove(); });
}

void Notifications::Plan(int id, Message message) {
  // An id already in use gets the new message in place of the old.
  planned[id] = std::move(message);
  Store();
}

void Notifications::Cancel(int id) {
  if (planned.erase(id)) Store();
}

void Notifications::CancelAll() {
  planned.clear();
  Store();
}

void Notifications::KeepWatch(bool in_background) {
  // True only on the step from background to foreground, since exchange returns the state of the
  // previous call.
  if (std::exchange(was_in_background, in_background) && !in_background) OnRemoveShown.Fire();
  const DateTime time = now();
  // Takes one message per call: three that fall due together need three calls.
  const auto due =
      std::ranges::find_if(planned, [&](const auto& one) { return one.second.fire_time <= time; });
  if (due == planned.end()) return;
  // Copied, because Cancel erases the entry that `due` points to.
  const Message message = due->second;
  Cancel(due->first);
  log::Message("Notification received : " + message.title + " " + message.text);
  // In the foreground the message is used up and logged without OnShow.
  if (in_background) OnShow.Fire(message);
}

void Notifications::Store() const {
  Json::ItemList all;
  for (const auto& [id, message] : planned) {
    all.push_back(Json::Object({{"id", id},
                                {"ticks", message.fire_time.Ticks()},
                                {"title", message.title},
                                {"text", message.text}}));
  }
  Service<Preferences>().SetText(kPlanKey, Json(std::move(all)).Dump());
}

}  // namespace velumen
