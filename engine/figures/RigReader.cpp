/*
 * Turns the JSON of a figure into a Rig and throws when something required does not fit. All the
 * reading happens in the constructor of Reader, and its order matters: parameters come first
 * because parts look them up by name, all parts exist before they are linked to each other, and
 * motions come after both. Channels are pushed in the same order, one for each parameter and then
 * a run for each part, so a parameter's index is also its channel.
 */
#include <algorithm>
#include <array>
#include <cmath>

#include "engine/figures/Rig.h"
#include "engine/values/Json.h"

namespace velumen {
namespace {

constexpr std::size_t kMostNames = 512;  // of parts, and of parameters
constexpr double kLargestNumber = 1e6;
// The place of a value here is also its channel's offset within a part: AddPart pushes the
// channels in this order, and AddPartTracks falls back on the same values.
constexpr std::array<float, Rig::kChannelsOfPart> kPartAtRest{0, 0, 0, 1, 1, 1};

void Require(bool holds, const std::string& complaint) {
  if (!holds) throw std::runtime_error(complaint);
}

float Number(const Json& json) {
  const auto number = json.As<double>();
  // The comparison is negated so that NaN fails too, since NaN is not less than or equal to
  // anything.
  if (!(std::abs(number) <= kLargestNumber)) throw std::runtime_error("a number is too large");
  return static_cast<float>(number);
}

float Number(const Json& object, std::string_view key) {
  const Json* member = object.Find(key);
  return member ? Number(*member) : 0;
}

std::vector<float> Numbers(const Json& json, std::size_t count) {
  Require(json.Items().size() == count, std::to_string(count) + " numbers were expected");
  std::vector<float> numbers;
  for (const Json& item : json.Items()) numbers.push_back(Number(item));
  return numbers;
}

Rect ReadRect(const Json& json) {
  const std::vector<float> n = Numbers(json, 4);
  const Rect rect{{n[0], n[1]}, {n[0] + n[2], n[1] + n[3]}};
  Require(!rect.IsEmpty(), "a rectangle is empty");
  return rect;
}

std::span<const Json::Member> MembersOf(const Json& object, std::string_view key) {
  const Json* member = object.Find(key);
  return member ? member->Members() : std::span<const Json::Member>();
}

/// Motions are shared among figures, and a figure lacks the parts that would have no picture. So tracks and
/// parents that name nothing are no fault; a part that asks for an unknown parameter is.
class Reader {
 public:
  explicit Reader(const Json& file) {
    rig.view = ReadRect(file["view"]);
    rig.marks = file.Get("marks", std::vector<std::string>());
    Require(file["parts"].Size() <= kMostNames && MembersOf(file, "parameters").size() <= kMostNames,
            "too many parts or parameters");
    for (const auto& [name, range] : MembersOf(file, "parameters")) AddParameter(name, range);
    for (const Json& part : file["parts"].Items()) AddPart(part);
    HangParts(file["parts"]);
    for (const auto& [name, motion] : MembersOf(file, "motions")) AddMotion(name, motion);
    for (const auto& [name, pose] : MembersOf(file, "poses")) AddPose(name, pose);
  }

  Rig rig;

 private:
  void AddParameter(const std::string& name, const Json& range) {
    if (range[0].IsText()) {
      const auto words = range.As<std::vector<std::string>>();
      // A word's value is its position, so three words give the range 0 to 2.
      rig.parameters.push_back({name, 0, static_cast<float>(words.size() - 1), words});
      rig.animations.channels.push_back({.jumps = true});
      return;
    }
    // The numbers are lowest, rest and highest. The outer two bound the parameter, the middle one
    // goes to the channel; equal neighbours pass, as in 0, 0, 1.
    const std::vector<float> n = Numbers(range, 3);
    Require(std::ranges::is_sorted(n), "'" + name + "' does not rest within its range");
    rig.parameters.push_back({name, n[0], n[2]});
    rig.animations.channels.push_back({n[1]});
  }

  int Parameter(const std::string& name) const {
    const std::optional<int> found = rig.FindParameter(name);
    Require(found.has_value(), "there is no parameter '" + name + "'");
    return *found;
  }

  float ValueOf(int parameter, const Json& value) const {
    const std::vector<std::string>& words = rig.parameters[parameter].words;
    if (words.empty()) return Number(value);
    const auto found = std::ranges::find(words, value.As<std::string>());
    Require(found != words.end(), "there is no word " + value.Dump());
    return static_cast<float>(found - words.begin());
  }

  void AddPart(const Json& json) {
    Rig::Part& part = rig.parts.emplace_back();
    part.name = json.Get<std::string>("name");
    if (const Json* at = json.Find("at")) part.at = ReadRect(*at);
    if (const Json* pivot = json.Find("pivot")) {
      const std::vector<float> n = Numbers(*pivot, 2);
      part.pivot = {n[0], n[1]};
    }
    for (const auto& [name, by] : MembersOf(json, "by")) {
      part.by.push_back({Parameter(name), Number(by, "x"), Number(by, "y"), Number(by, "turn"),
                         Number(by, "w"), Number(by, "h"), Number(by, "sway")});
      // A missing key reads as 0, so alpha is set only when it is given and otherwise keeps the
      // default of the field.
      if (by.Find("alpha")) part.by.back().alpha = Number(by, "alpha");
    }
    for (const auto& [name, when] : MembersOf(json, "when")) part.when.push_back(Condition(name, when));
    for (const float rest : kPartAtRest) rig.animations.channels.push_back({rest});
  }

  Rig::Condition Condition(const std::string& name, const Json& when) const {
    const int parameter = Parameter(name);
    // A word covers one whole step: the word at position 2 gives the bounds 2 and 3.
    if (when.IsText()) return {parameter, ValueOf(parameter, when), ValueOf(parameter, when) + 1};
    const std::vector<float> n = Numbers(when, 2);
    return {parameter, n[0], n[1]};
  }

  // Parents are looked up after every part exists, so a part may hang on one that comes later in
  // the file. A depth is the number of parts above.
  void HangParts(const Json& parts) {
    std::vector<std::size_t> depths(rig.parts.size());
    for (std::size_t i = 0; i < depths.size(); ++i) {
      if (const Json* on = parts[i].Find("on")) rig.parts[i].parent = rig.FindPart(on->As<std::string>());
    }
    for (std::size_t i = 0; i < depths.size(); ++i) {
      for (auto above = rig.parts[i].parent; above; above = rig.parts[*above].parent) {
        // Among n parts a chain without a ring has at most n - 1 parts above, so a count beyond n
        // proves a ring. Without this check the loop would never end.
        if (++depths[i] > depths.size()) throw std::runtime_error("parts hang on each other in a ring");
      }
      rig.parents_first.push_back(static_cast<int>(i));
    }
    // Sorting by depth puts each parent before its children, and parts of equal depth keep the
    // order of the file: depths 1, 0, 0 give the order 1, 2, 0.
    std::ranges::stable_sort(rig.parents_first, {}, [&](int part) { return depths[part]; });
  }

  void AddMotion(const std::string& name, const Json& json) {
    AnimationState motion{name, json.Get("loop", false)};
    const auto even = json.Get("even", std::vector<std::string>());
    const Json* late = json.Find("late");
    for (const auto& [moved, keys] : MembersOf(json, "tracks")) {
      Track track{.pace = std::ranges::count(even, moved) ? Track::Pace::Even : Track::Pace::Soft,
                  .ahead = late ? Number(*late, moved) : 0};
      for (const Json& key : keys.Items()) track.keys.push_back({Number(key[0]), 0});
      Require(!track.keys.empty() && std::ranges::is_sorted(track.keys, {}, &Track::Key::second),
              "the keys of '" + moved + "' in '" + name + "' are not in order");
      if (const auto parameter = rig.FindParameter(moved)) {
        motion.tracks.push_back(ParameterTrack(*parameter, keys, track));
      } else if (const auto part = rig.FindPart(moved)) {
        AddPartTracks(*part, keys, track, motion);
      }
    }
    rig.animations.states.push_back(std::move(motion));
  }

  /// `track` has its times, but no values yet.
  Track ParameterTrack(int parameter, const Json& keys, Track track) const {
    track.channel = parameter;
    if (rig.animations.channels[parameter].jumps) track.pace = Track::Pace::Jumps;
    for (std::size_t i = 0; i < keys.Size(); ++i) track.keys[i].value = ValueOf(parameter, keys[i][1]);
    return track;
  }

  // Makes one track for each channel that the longest key reaches. A key is a time followed by
  // values: [0, 5] and [1, 8, 3] give a first track with 5 and 8 and a second with 0 and 3, where
  // 0 is the rest value for what the shorter key leaves out.
  void AddPartTracks(int part, const Json& keys, Track track, AnimationState& motion) const {
    std::size_t numbers = 2;  // a track that stays at rest still gives the motion its length
    for (const Json& key : keys.Items()) numbers = std::max(numbers, key.Size());
    for (std::size_t own = 0; own < kPartAtRest.size() && own + 1 < numbers; ++own) {
      track.channel = rig.FirstChannelOf(part) + static_cast<int>(own);
      for (std::size_t i = 0; i < keys.Size(); ++i) {
        track.keys[i].value = own + 1 < keys[i].Size() ? Number(keys[i][own + 1]) : kPartAtRest[own];
      }
      motion.tracks.push_back(track);
    }
  }

  // A pose is a state whose tracks have a single key at time 0. Names that are not parameters are
  // passed over, so a pose cannot move a part directly.
  void AddPose(const std::string& name, const Json& json) {
    AnimationState pose{name};
    for (const auto& [set, value] : json.Members()) {
      if (const auto parameter = rig.FindParameter(set)) {
        pose.tracks.push_back({*parameter, {{0, ValueOf(*parameter, value)}}});
      }
    }
    rig.animations.states.push_back(std::move(pose));
  }
};

}  // namespace

Rig Rig::Parse(std::string_view json) { return Reader(Json::Parse(json)).rig; }

}  // namespace velumen
