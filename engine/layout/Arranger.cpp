/*
 * Collects the arrangers whose surroundings changed and runs them in rounds until none is left. A
 * change reaches ArrangeLater, which queues the arranger in the Layout service and marks the
 * changes as unsettled; Settle then takes the whole queue, and whatever an Arrange queues in turn
 * waits for the next round.
 */
#include "engine/layout/Arranger.h"

#include <algorithm>
#include <stdexcept>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/layout/Preferred.h"

namespace velumen {

/// The arrangers that have work to do.
class Layout final : public LayoutWatcher {
 public:
  Layout() { changes.layout = this; }
  ~Layout() { changes.layout = nullptr; }

  void Hear(Object& object, Change change) override {
    if (change != Change::Children) {
      LayoutChanged(object);
    } else if (object.arranger) {
      object.arranger->ArrangeLater();
    }
  }

  void Add(Arranger& arranger) {
    if (std::exchange(arranger.waiting, true)) return;
    waiting.emplace_back(&arranger);
    changes.Unsettle();
  }

  void Settle() override {
    for (int round = 0; !waiting.empty(); ++round) {
      // The youngest first: as a rule those lie deepest, and what holds them needs their sizes.
      const std::vector<Ref<Arranger>> now = std::exchange(waiting, {});
      std::for_each(now.rbegin(), now.rend(), [&](const Ref<Arranger>& arranger) {
        if (arranger) Run(*arranger, round);
      });
    }
  }

 private:
  static constexpr int kMostRounds = 64;

  static void Run(Arranger& arranger, int round) {
    // Cleared before Arrange, so that changes it makes can queue the same arranger again.
    arranger.waiting = false;
    if (!arranger.IsEnabled()) return;
    // Rounds 0 to 63 arrange. In round 64 those left are only reported, which queues nothing more,
    // so the loop in Settle ends.
    if (round == kMostRounds)
      return log::Error("the layout of '" + arranger.Node().Path() + "' never settles");
    Guarded("layout", [&] { arranger.Arrange(); });
  }

  std::vector<Ref<Arranger>> waiting;
  Changes& changes = Engine::Get().changes;
};

void LayoutChanged(Object& object) {
  if (object.arranger) object.arranger->ArrangeLater();
  const Ref<Object> parent = object.Parent();
  if (parent && parent->arranger) parent->arranger->ArrangeLater();
}

void Arranger::Build() {
  if (Node().arranger) throw std::logic_error("it has a layout already");
  Node().arranger = this;
  ArrangeLater();
}

void Arranger::OnDestroy() {
  // An arranger that Build turned away must not clear the entry of the one that was there first.
  if (Node().arranger == this) Node().arranger = nullptr;
}

void Arranger::ArrangeLater() {
  if (IsEnabled() && !IsEnding()) Service<Layout>().Add(*this);
}

}  // namespace velumen
