#pragma once

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/base/TypeName.h"

namespace velumen {

/// A component of which there is one at a time, found by its type:
///
///     class TitleSceneController : public SingletonComponent<TitleSceneController> { … };
///     TitleSceneController::Instance()->Restart();
///
/// It lives and dies with its object. While there is none `Instance` reads as none. A second one logs that
/// and takes its whole object away.
template <class T, class Base = Component>
class SingletonComponent : public Base {
 public:
  static Ref<T> Instance() { return instance; }

 private:
  bool IsWanted() final {
    if (instance) {
      log::Error("no double instance permitted: " + TypeName(typeid(T)));
      this->Node().Destroy();
      return false;
    }
    instance = static_cast<T*>(this);
    return true;
  }

  static inline Ref<T> instance;
};

/// One that is made when it is first asked for and outlives the scenes.
template <class T, class Base = Component>
class ManagerComponent : public SingletonComponent<T, Base> {
 public:
  /// Reads as none only while the program closes.
  static Ref<T> Instance() {
    const Ref<T> there = SingletonComponent<T, Base>::Instance();
    if (there || !Engine::IsRunning()) return there;
    return Engine::Get().Kept()->AddChild(TypeName(typeid(T)))->template Add<T>();
  }
};

}  // namespace velumen
