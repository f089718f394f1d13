#pragma once

// What a class asks of its template, declared as members:
//
//     class ShopWindow : public QxWindow {
//       Link<Label> title{this, "title"};                  // the Label on the object named "title"
//       OptionalLink<Image> banner{this, "banner"};
//       Links<QxButton> tabs{this, "tab"};                 // "tab0", "tab1", …
//       TemplateLink ware{this, "ware"};                   // a <Template name="ware">, or ware="ShopCell"
//       Setting<float> fadeTime{this, "fadeTime", 0.2f};   // unless the file says otherwise
//       Operation select{this, "Select", &ShopWindow::Select};  // onClick="Select 2"
//     };
//
// They are filled before `ReadTemplate` and `Build`. A class that is only linked to may be declared forward.

#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/objects/Object.h"
#include "engine/templates/Attributes.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Template.h"

namespace velumen {

/// A member that a template fills.
class Field {
 public:
  Field(const Field&) = delete;
  Field& operator=(const Field&) = delete;

 protected:
  enum class Kind { Value, Link, Operation };
  using Filler = void (*)(Field& self, Attributes& attributes);

  Field(Component* owner, const char* name, Kind kind, Filler fill)
      : name(name), kind(kind), fill(fill), before(std::exchange(owner->fields, this)) {}
  ~Field() = default;

  template <class T>
  static Ref<T> On(const Ref<Object>& object) {
    if constexpr (std::is_same_v<T, Object>) {
      return object;
    } else {
      return object ? object->Find<T>() : nullptr;
    }
  }
  void ComplainUnfilled(const Attributes& attributes, const std::type_info& wanted) const;

  const char* const name;

 private:
  friend class Assembly;
  const Kind kind;
  const Filler fill;
  Field* const before;
};

/// A handle to an object of the template, or to a component on it.
template <class T, bool kRequired = true>
class Link : public Ref<T>, private Field {
 public:
  Link(Component* owner, const char* name) : Field(owner, name, Kind::Link, &Fill) {}
  using Ref<T>::operator=;

 private:
  static void Fill(Field& field, Attributes& attributes) {
    auto& self = static_cast<Link&>(field);
    const Ref<Object> object = attributes.FindObject(self.name);
    static_cast<Ref<T>&>(self) = On<T>(object);
    if (!self && (kRequired || object)) self.ComplainUnfilled(attributes, typeid(T));
  }
};

/// Reads as none in templates that lack it.
template <class T>
using OptionalLink = Link<T, false>;

template <class T, bool kRequired = true>
class Links : public std::vector<Ref<T>>, private Field {
 public:
  Links(Component* owner, const char* name) : Field(owner, name, Kind::Link, &Fill) {}

 private:
  static void Fill(Field& field, Attributes& attributes) {
    auto& self = static_cast<Links&>(field);
    for (const Ref<Object>& object : attributes.FindObjects(self.name)) {
      if (!self.emplace_back(On<T>(object))) self.ComplainUnfilled(attributes, typeid(T));
    }
    if (self.empty() && kRequired) self.ComplainUnfilled(attributes, typeid(T));
  }
};

template <class T>
using OptionalLinks = Links<T, false>;

/// A template of which the class makes as many as it needs: `ware.Make<ShopCell>(content)`.
class TemplateLink : public Template, private Field {
 public:
  TemplateLink(Component* owner, const char* name) : Field(owner, name, Kind::Value, &Fill) {}

 private:
  static void Fill(Field& field, Attributes& attributes);
};

/// A value with a default that the template may override: anything that `Attributes::Read` takes.
template <class T>
class Setting : private Field {
 public:
  Setting(Component* owner, const char* name, T value = {})
      : Field(owner, name, Kind::Value, &Fill), value(std::move(value)) {}

  operator const T&() const { return value; }
  const T& operator*() const { return value; }
  const T* operator->() const { return &value; }
  Setting& operator=(T to) {
    value = std::move(to);
    return *this;
  }

 private:
  static void Fill(Field& field, Attributes& attributes) {
    auto& self = static_cast<Setting&>(field);
    attributes.Read(self.name, self.value);
  }

  T value;
};

/// Names of pictures that the template lists, for a class that shows now one and now another.
class PictureList : public std::vector<std::string>, private Field {
 public:
  PictureList(Component* owner, const char* name) : Field(owner, name, Kind::Value, &Fill) {}

 private:
  static void Fill(Field& field, Attributes& attributes);
};

/// A member function that controls in the template can call. It takes nothing, an int, an enum or a text.
class Operation : private Field {
 public:
  template <class Owner, class Class, class Result, class... Argument>
    requires(sizeof...(Argument) <= 1)
  Operation(Owner* owner, const char* name, Result (Class::*function)(Argument...))
      : Field(owner, name, Kind::Operation, nullptr),
        takes_number((... || !std::is_constructible_v<std::decay_t<Argument>, std::string>)),
        call([owner, function]([[maybe_unused]] int number, [[maybe_unused]] const std::string& text) {
          static_assert(std::is_void_v<Result>,
                        "an operation gives nothing; a routine must be started by one");
          (owner->*function)(Pick<std::decay_t<Argument>>(number, text)...);
        }) {}

 private:
  friend class Assembly;

  template <class T>
  static T Pick(int number, const std::string& text) {
    if constexpr (std::is_constructible_v<T, std::string>) {
      return T(text);
    } else {
      return static_cast<T>(number);
    }
  }

  const bool takes_number;
  const std::function<void(int, const std::string&)> call;
};

}  // namespace velumen
