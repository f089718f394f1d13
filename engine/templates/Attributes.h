#pragma once

#include <initializer_list>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Edges.h"
#include "engine/base/Vec2.h"
#include "engine/objects/Event.h"
#include "engine/objects/Object.h"
#include "engine/time/Ease.h"

namespace velumen {

class Assembly;
struct Recipe;
struct RecipePart;

/// What a template says about one component. Its `ReadTemplate` takes what it knows:
///
///     void Gauge::ReadTemplate(Attributes& attributes) {
///       attributes.Read("speed", speed);
///       attributes.ReadChoice("grows", grows, {"right", "up"});
///       attributes.Bind("onFull", OnFull);
///     }
///
/// Each read gives whether the attribute is there, and leaves the value alone if not. One that is wrong is
/// logged with its file and line and counts as missing. Names from the style file may stand for numbers and
/// colours.
class Attributes {
 public:
  Attributes(Assembly& assembly, const RecipeNode& node, const RecipePart& part, Component& component)
      : assembly(assembly), node(node), part(part), component(component) {}

  bool Read(std::string_view name, bool& into);  ///< "true" or "false"
  bool Read(std::string_view name, int& into);
  bool Read(std::string_view name, float& into);
  bool Read(std::string_view name, Vec2& into);   ///< "x y", or one number for both
  bool Read(std::string_view name, Edges& into);  ///< "left top right bottom", "x y", or one number for all
  bool Read(std::string_view name, Color& into);  ///< "ink", "#3A2140", or with an alpha: "ink 0.5"
  bool Read(std::string_view name, Ease& into);   ///< "OutBack"
  bool Read(std::string_view name, Curve& into);  ///< for each key "time value slope"
  bool Read(std::string_view name, std::string& into);
  bool Read(std::string_view name, std::vector<float>& into);
  bool Read(std::string_view name, std::vector<std::string>& into);  ///< words

  /// One of some words, which stand in the order of the enum's values.
  template <class Enum>
  bool ReadChoice(std::string_view name, Enum& into, std::initializer_list<std::string_view> words) {
    const std::optional<int> chosen = Choice(name, words);
    if (chosen) into = static_cast<Enum>(*chosen);
    return chosen.has_value();
  }

  /// The attribute as it is written. It lasts as long as the engine.
  std::optional<std::string_view> Text(std::string_view name);
  /// The same for the key of a text and the name of a picture: the gallery test asks whether those exist.
  std::optional<std::string_view> TextKey(std::string_view name);
  std::optional<std::string_view> PictureName(std::string_view name);
  std::vector<std::string> PictureNames(std::string_view name);

  /// `onClick="Select 2"`: the event calls that `Operation` of the nearest component, here or above, that has
  /// it.
  template <class... Args>
  bool Bind(std::string_view name, Event<Args...>& event) {
    const std::optional<Callback<>> deed = BoundOperation(name);
    if (deed) event.Add(&component, *deed);
    return deed.has_value();
  }

  /// An object of this template, or none. An attribute of that name can point to an object of another name.
  /// "list/title" is the title below the list.
  Ref<Object> FindObject(std::string_view name);
  /// The objects that an attribute of that name lists, or else those named name0, name1 and so on.
  std::vector<Ref<Object>> FindObjects(std::string_view name);
  /// The `<Template>` of that name, or the one that an attribute of that name names. Null if there is none.
  const Recipe* FindTemplate(std::string_view name);

  /// Logs a fault of the template, with its file and line.
  void Complain(std::string_view what) const;

 private:
  std::optional<std::span<const float>> Numbers(std::string_view name,
                                                std::initializer_list<std::size_t> counts);
  std::optional<int> Choice(std::string_view name, std::initializer_list<std::string_view> words);
  std::optional<Callback<>> BoundOperation(std::string_view name);

  Assembly& assembly;
  const RecipeNode& node;
  const RecipePart& part;
  Component& component;
};

}  // namespace velumen
