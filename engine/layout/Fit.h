#pragma once

#include "engine/base/Vec2.h"
#include "engine/layout/Arranger.h"
#include "engine/layout/Preferred.h"

namespace velumen {

enum class Axes { None, Width, Height, Both };

/// Keeps its object as large as its label, picture or group would like to be.
///
///     <Label with="Fit" fit="height" least="0 64" size="560 0" wrap="true"/>
class Fit : public Arranger {
 public:
  explicit Fit(Axes fitted = Axes::Both) : fitted(fitted) {}
  void ReadTemplate(Attributes& attributes) override;

  /// It never gets smaller than this.
  void SetLeast(Vec2 to) { Change(least, to); }

 protected:
  void Arrange() override;
  void FitTo(const HasPreferredSize& content);

  template <class T>
  void Change(T& setting, const T& to) {
    setting = to;
    ArrangeLater();
  }

 private:
  Axes fitted;
  Vec2 least;
};

}  // namespace velumen
