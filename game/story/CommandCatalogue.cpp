/*
 * Builds the tables that describe story commands: their fields, how an author enters each one, and
 * how its value turns into text and back. Small helpers make a `CommandParam`, `DescribeField`
 * ties it to a struct member, `Describe` bundles the fields with a blank command, and `Group` adds
 * the full names. One function per group assembles these, and the two accessors at the end gather
 * the groups into pools on first use. The Qx pool starts as a copy of the main one and lays
 * changed groups over it, so an edit to a shared command reaches both unless the Qx side replaces
 * that command.
 */
#include <cmath>

#include "engine/base/Log.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/story/CommandTypePool.h"
#include "game/story/StoryCommands.h"

namespace velumen {

namespace {

// The texts of the fields' values.

/// Nothing on a stage can be as far or take as long as what is not finite.
std::optional<float> Decimal(std::string_view text) {
  // An infinity or a NaN counts as no number at all, so callers have a single kind of failure to
  // handle.
  const std::optional<float> number = TryParseFloat(text);
  return number && std::isfinite(*number) ? number : std::nullopt;
}

// `DescribeField` picks the overload by the type of the member, so a member of a new type needs
// both a `FromText` and an `AsText` here.
void FromText(std::string_view text, std::string& value) { value = text; }
void FromText(std::string_view text, float& value) { value = Decimal(text).value_or(0); }
void FromText(std::string_view text, int& value) { value = TryParseInt(text).value_or(0); }
// Exactly "False" and the empty text are false; anything else, "false" and "0" included, is true.
// `AsText` writes "True" and "False", which read back as the same value.
void FromText(std::string_view text, bool& value) { value = !text.empty() && text != "False"; }

void FromText(std::string_view text, std::vector<std::string>& value) {
  // The pieces are views into `text`. `assign` makes strings of its own from them, so the value
  // stays valid after `text` is gone.
  const std::vector<std::string_view> entries = Split(text, StoryInfo::arrarySplitChar);
  value.assign(entries.begin(), entries.end());
}

void FromText(std::string_view text, Vec2& value) {
  // The first piece is read without a check, which relies on `Split` giving at least one piece
  // even for an empty text. Pieces after the second are ignored.
  const std::vector<std::string_view> pieces = Split(text, StoryInfo::splitCodeChar);
  const std::optional<float> x = Decimal(pieces[0]),
                             y = pieces.size() > 1 ? Decimal(pieces[1]) : std::nullopt;
  if (!x || !y) log::Warning(Format("A story command has no position but \"{0}\"", text));
  // The position is taken whole or not at all: if one coordinate is missing or bad, the good one
  // is dropped too and the default position is used. Reading then goes on, with a warning in the
  // log.
  value = x && y ? Vec2{*x, *y} : StoryInfo::DefaultPos;
}

std::string AsText(const std::string& value) { return value; }
std::string AsText(float value) { return ToText(value); }
std::string AsText(int value) { return ToText(value); }
std::string AsText(bool value) { return value ? "True" : "False"; }
// The separator is a single character, so it is passed as a view of length 1. An entry must not
// contain that character, or it would read back as two entries.
std::string AsText(const std::vector<std::string>& value) {
  return Join(value, {&StoryInfo::arrarySplitChar, 1});
}
// Writes x before y with the same separator that `FromText` splits at.
std::string AsText(Vec2 value) { return ToText(value.x) + StoryInfo::splitCodeChar + ToText(value.y); }

// How they are entered.

CommandParam Input(std::string label) { return {.Name = std::move(label)}; }
// `IsToLower` is just a mark for whoever handles the input; `FromText` stores the text as it
// comes.
CommandParam Lower(std::string label) { return {.Name = std::move(label), .IsToLower = true}; }
CommandParam Toggle(std::string label) { return {std::move(label), ParamInputType::Toggle}; }
CommandParam Position() { return {"pos", ParamInputType::PosInput}; }
// The system name is typed in freely here, whereas `ShownName` has it chosen from a list under the
// same label.
CommandParam NewName() { return Lower("system_name"); }
// A dropdown with an empty `DropdownParam`, which means that the choices are the system names in
// the script.
CommandParam ShownName() { return {"system_name", ParamInputType::Dropdown, true}; }
CommandParam CharaName() { return Lower("chara_system_name"); }

// Takes the parameter by value and returns the changed copy, so it can wrap the result of any
// other helper here.
CommandParam Optional(CommandParam param) {
  param.isNullable = true;
  return param;
}

CommandParam Title(std::string label, TitleType type) {
  return {.Name = std::move(label), .titleType = type};
}

// Sets the resource type by which the file is sorted into the script's lists. The label needs
// giving only where it is not "filename", as for voices.
CommandParam File(ParamResourceType type, std::string label = "filename") {
  return {.Name = std::move(label), .IsToLower = true, .resourceType = type};
}

CommandParam Choice(std::string label, std::vector<std::string> choices) {
  // The members are given by position: label, input type, `IsToLower`, choices. A new order in
  // `CommandParam` has to be followed here and in the other helpers written this way.
  return {std::move(label), ParamInputType::Dropdown, false, std::move(choices)};
}

// A list of names that may be left empty; the `true` sets `IsToLower`.
CommandParam Names(std::string label) {
  return Optional({std::move(label), ParamInputType::InputArray, true});
}
CommandParam ChatText() { return Optional({"chat", ParamInputType::Chat}); }
CommandParam VoiceFile() { return Optional(File(ParamResourceType::Voice, "voice_filename")); }
CommandParam ShowOption() { return Choice("show_option", {"Left", "Right", "ShowFront"}); }

CommandParam FadeType() {
  using ImageCommandType::fade_type_str;
  // The choices are copied from the table of fade types, so an entry added there is offered here
  // as well.
  return Choice("fade_type", {std::begin(fade_type_str), std::end(fade_type_str)});
}

// Offers the icons "0" to "29", with an array count of 2. The reader of older scripts likewise
// keeps no more than two icons of a chat line.
CommandParam Icons() {
  constexpr int kOffered = 30;
  CommandParam param{
      .Name = "chara_icon", .InputType = ParamInputType::DropdownArray, .DropdownArrayCount = 2};
  for (int icon = 0; icon < kOffered; ++icon) param.DropdownParam.push_back(ToText(icon));
  return param;
}

// The catalogue.

template <class Command, class Value>
CommandField DescribeField(std::string name, Value Command::* member, CommandParam param) {
  // Both functions capture just the pointer to the member, so one description serves any command
  // that holds this struct.
  return {std::move(name), std::move(param),
          [member](StoryCommand& command, std::string_view text) {
            // The cast throws `std::bad_any_cast` if the command holds another struct. `Read`
            // therefore has to be given a command of the class that the field belongs to, such as
            // a copy of its `blank`.
            FromText(text, std::any_cast<Command&>(command.value).*member);
          },
          [member](const StoryCommand& command) { return AsText(command.As<Command>()->*member); }};
}

// `ways` becomes `NextCommandCount`, the number of commands that can follow; most commands leave
// it at 1. The blank command is a default-constructed struct, so its defaults are those of the
// struct itself.
template <class Command>
CommandClass Describe(std::string name, std::vector<CommandField> fields = {}, int ways = 1) {
  // The full name stays empty at this point because the group is not known yet; `Group` fills it
  // in.
  return {std::move(name), "", StoryCommand(Command()), std::move(fields), ways};
}

// The prefix keeps the full names of the main commands apart from those of the game's own.
constexpr char kCore[] = "brel.StoryEngine.Core.Command.", kGame[] = "brel.StoryEngine.Qx.Command.";

CommandType Group(const char* prefix, const std::string& name, std::vector<CommandClass> commands) {
  // For the group "Title" and the command "Show" this gives the prefix followed by
  // "TitleCommandType+Show". `FindCommandClass` compares this text exactly, so renaming a group or
  // a command also changes how scripts refer to it.
  for (CommandClass& command : commands) command.FullName = prefix + name + "CommandType+" + command.Name;
  return {name, std::move(commands)};
}

// The member's name becomes the field's name as text, which is the key in `CommandInfo::prms`.
// Renaming a struct member therefore changes the key that scripts are read and written with.
#define FIELD(Command, name, ...) DescribeField(#name, &Command::name, __VA_ARGS__)

// The using directive stays inside the function because the groups share struct names: `Show`, for
// one, exists in several command namespaces, and in a common scope it would be ambiguous.
CommandType TitleGroup() {
  using namespace TitleCommandType;
  return Group(
      kCore, "Title",
      {Describe<Show>("Show", {FIELD(Show, title, Title("title", TitleType::MainTitle)),
                               FIELD(Show, subTitle, Optional(Title("sub_title", TitleType::SubTitle)))})});
}

// The order of the fields matters beyond display: `LoadOldCommand` fills them by index. For
// `Move`, parameters 0, 1 and 2 go to `systemName`, `pos` and `time`, so a field put in between
// would shift the values of older scripts.
CommandType Live2DGroup() {
  using namespace Live2DCommandType;
  return Group(
      kCore, "Live2D",
      {Describe<Show>("Show", {FIELD(Show, filename, File(ParamResourceType::Live2D)),
                               FIELD(Show, systemName, NewName()), FIELD(Show, pos, Position()),
                               FIELD(Show, time, Input("time")), FIELD(Show, layer, Input("layer"))}),
       Describe<Move>("Move", {FIELD(Move, systemName, ShownName()), FIELD(Move, pos, Position()),
                               FIELD(Move, time, Input("time"))}),
       Describe<Anim>("Anim", {FIELD(Anim, systemName, ShownName()),
                               FIELD(Anim, animationName, Lower("animation_name"))}),
       Describe<Expression>(
           "Expression", {FIELD(Expression, systemName, ShownName()),
                          FIELD(Expression, expressionName, Lower("expression_name")),
                          FIELD(Expression, tere, Choice("tere", {"tere_off", "tere_mimi_on", "tere_on"}))}),
       Describe<Scale>("Scale", {FIELD(Scale, systemName, ShownName()), FIELD(Scale, size, Input("size")),
                                 FIELD(Scale, time, Input("time"))}),
       Describe<Layer>("Layer", {FIELD(Layer, systemName, ShownName()), FIELD(Layer, layer, Input("layer"))}),
       Describe<ShowFront>("ShowFront", {FIELD(ShowFront, systemName, ShownName())}),
       Describe<Close>("Close", {FIELD(Close, systemName, ShownName()), FIELD(Close, time, Input("time"))}),
       Describe<CloseExcept>("CloseExcept", {FIELD(CloseExcept, systemName, ShownName()),
                                             FIELD(CloseExcept, time, Input("time"))}),
       Describe<AllClose>("AllClose", {FIELD(AllClose, time, Input("time"))})});
}

// `Show` has four fields here; the Qx pool replaces it with one that has `showOption` as a fifth.
// "HightLight" is part of a full name, so its spelling has to stay as scripts have it.
CommandType CharaGroup() {
  using namespace CharaCommandType;
  return Group(
      kCore, "Chara",
      {Describe<Show>(
           "Show", {FIELD(Show, filename, File(ParamResourceType::Image)), FIELD(Show, systemName, NewName()),
                    FIELD(Show, pos, Position()), FIELD(Show, time, Input("time"))}),
       Describe<Move>("Move", {FIELD(Move, systemName, ShownName()), FIELD(Move, pos, Position()),
                               FIELD(Move, time, Input("time"))}),
       Describe<Scale>("Scale", {FIELD(Scale, systemName, ShownName()), FIELD(Scale, size, Input("size")),
                                 FIELD(Scale, time, Input("time"))}),
       Describe<Change>("Change", {FIELD(Change, systemName, ShownName()),
                                   FIELD(Change, filename, File(ParamResourceType::Image)),
                                   FIELD(Change, newSystemName, NewName())}),
       Describe<Close>("Close", {FIELD(Close, systemName, ShownName()), FIELD(Close, time, Input("time")),
                                 FIELD(Close, showOption, ShowOption())}),
       Describe<ShowFront>("ShowFront", {FIELD(ShowFront, systemName, ShownName())}),
       Describe<CloseExcept>("CloseExcept", {FIELD(CloseExcept, systemName, ShownName()),
                                             FIELD(CloseExcept, time, Input("time"))}),
       Describe<HightLight>("HightLight", {FIELD(HightLight, systemName, Names("system_name"))})});
}

// `On` and `Off` carry no data, so their field lists are empty. They stay in the Qx pool, where
// only `Show` is replaced.
CommandType ChatGroup() {
  using namespace ChatCommandType;
  return Group(kCore, "Chat",
               {Describe<Show>("Show", {FIELD(Show, chatTitle, Optional(Input("chat_title"))),
                                        FIELD(Show, voiceName, VoiceFile()),
                                        FIELD(Show, charaSystemName, Names("chara_system_name_array")),
                                        FIELD(Show, chat, ChatText())}),
                Describe<On>("On"), Describe<Off>("Off")});
}

// The choices for `anchoredPos` are built from the constants `kMiddle` and `kBottom`, so they
// follow a change of either. `delayTime` of `Close` is the one field here that may be left empty.
// The label of `value` in `Shadow` is Japanese for brightness.
CommandType ImageGroup() {
  using namespace ImageCommandType;
  return Group(
      kCore, "Image",
      {Describe<Show>(
           "Show",
           {FIELD(Show, filename, File(ParamResourceType::Image)), FIELD(Show, systemName, NewName()),
            FIELD(Show, pos, Position()), FIELD(Show, fadeType, FadeType()), FIELD(Show, time, Input("time")),
            FIELD(Show, layer, Input("layer")),
            FIELD(Show, anchoredPos, Choice("anchored_pos", {std::string(kMiddle), std::string(kBottom)}))}),
       Describe<Move>("Move", {FIELD(Move, systemName, ShownName()), FIELD(Move, pos, Position()),
                               FIELD(Move, time, Input("time"))}),
       Describe<Shadow>("Shadow",
                        {FIELD(Shadow, systemName, ShownName()), FIELD(Shadow, value, Input("明るさ")),
                         FIELD(Shadow, time, Input("time"))}),
       Describe<Scale>("Scale", {FIELD(Scale, systemName, ShownName()), FIELD(Scale, size, Input("size")),
                                 FIELD(Scale, time, Input("time"))}),
       Describe<Change>("Change", {FIELD(Change, systemName, ShownName()),
                                   FIELD(Change, filename, File(ParamResourceType::Image)),
                                   FIELD(Change, layer, Input("layer"))}),
       Describe<Layer>("Layer", {FIELD(Layer, systemName, ShownName()), FIELD(Layer, layer, Input("layer"))}),
       Describe<Close>("Close", {FIELD(Close, systemName, ShownName()), FIELD(Close, fadeType, FadeType()),
                                 FIELD(Close, time, Input("time")),
                                 FIELD(Close, delayTime, Optional(Input("delay_time")))}),
       Describe<StillOn>("StillOn"), Describe<StillOff>("StillOff")});
}

// The older format keeps waiting in a group called "Wait", which `LoadOldCommand` renames to this
// one.
CommandType OtherGroup() {
  using namespace OtherCommandType;
  return Group(kCore, "Other",
               {Describe<Touch>("Touch"), Describe<Wait>("Wait", {FIELD(Wait, time, Input("time"))}),
                Describe<EndScript>("EndScript")});
}

// In `Show`, `charaSystemName` has to stay at index 4, because `Rearrange` puts the character's
// name of an older script there.
CommandType EffectGroup() {
  using namespace EffectCommandType;
  return Group(
      kCore, "Effect",
      {Describe<ScreenEffect>("ScreenEffect", {FIELD(ScreenEffect, filename, File(ParamResourceType::Effect)),
                                               FIELD(ScreenEffect, systemName, NewName())}),
       Describe<Show>(
           "Show", {FIELD(Show, filename, File(ParamResourceType::Effect)),
                    FIELD(Show, systemName, NewName()), FIELD(Show, pos, Position()),
                    FIELD(Show, layer, Input("layer")), FIELD(Show, charaSystemName, Optional(CharaName()))}),
       Describe<Stop>("Stop", {FIELD(Stop, systemName, ShownName()),
                               FIELD(Stop, immediateStop, Toggle("immediate_stop"))}),
       Describe<Shake>("Shake", {FIELD(Shake, time, Input("time")),
                                 FIELD(Shake, shakeDistance, Input("shake_distance"))}),
       Describe<CharaShake>("CharaShake", {FIELD(CharaShake, charaSystemName, CharaName()),
                                           FIELD(CharaShake, time, Input("time")),
                                           FIELD(CharaShake, shakeDistance, Input("shake_distance"))}),
       Describe<CharaJump>("CharaJump", {FIELD(CharaJump, charaSystemName, CharaName())}),
       Describe<Vibration>("Vibration"),
       Describe<HeadEffect>("HeadEffect", {FIELD(HeadEffect, charaSystemName, CharaName()),
                                           FIELD(HeadEffect, filename, File(ParamResourceType::Effect))})});
}

// Starting and stopping music are two commands here. The older format has one, "BGM", which
// `Rearrange` splits by its first parameter.
CommandType MusicGroup() {
  using namespace MusicCommandType;
  return Group(kCore, "Music",
               {Describe<BGMPlay>("BGMPlay", {FIELD(BGMPlay, filename, File(ParamResourceType::BGM)),
                                              FIELD(BGMPlay, time, Input("time"))}),
                Describe<BGMStop>("BGMStop", {FIELD(BGMStop, time, Optional(Input("time")))}),
                Describe<SE>("SE", {FIELD(SE, filename, File(ParamResourceType::SE))}),
                Describe<Voice>("Voice", {FIELD(Voice, filename, File(ParamResourceType::Voice))}),
                Describe<StopSE>("StopSE", {FIELD(StopSE, time, Input("time"))})});
}

// `Show` can do with a single message, while `Probability` needs two, each with its probability;
// the third message and its probability may be left empty. The Japanese labels mean probability
// and, for the last field, coefficient.
CommandType SelectionGroup() {
  using namespace SelectionCommandType;
  return Group(
      kCore, "Selection",
      {Describe<Show>("Show",
                      {FIELD(Show, paramName, Lower("param_name")), FIELD(Show, message1, Input("message1")),
                       FIELD(Show, message2, Optional(Input("message2"))),
                       FIELD(Show, message3, Optional(Input("message3"))),
                       FIELD(Show, showRandom, Toggle("show_random"))}),
       Describe<Probability>(
           "Probability",
           {FIELD(Probability, paramName, Lower("param_name")),
            FIELD(Probability, message1, Input("message1")), FIELD(Probability, prob1, Input("確率1")),
            FIELD(Probability, message2, Input("message2")), FIELD(Probability, prob2, Input("確率2")),
            FIELD(Probability, message3, Optional(Input("message3"))),
            FIELD(Probability, prob3, Optional(Input("確率3"))),
            FIELD(Probability, paramCode, Optional(Input("param_code"))),
            FIELD(Probability, coefficient, Optional(Input("係数")))})});
}

// The 3 gives this command three ways on, which is also the number of next ids that a record of
// the older format holds.
CommandType ConditionGroup() {
  using namespace ConditionCommandType;
  return Group(kCore, "Condition",
               {Describe<Param>("Param", {FIELD(Param, paramName, Lower("selection_param_name"))}, 3)});
}

// No command in the main "Title" group is called "MissionShow", so `Changed` appends it there and
// keeps the main `Show`.
CommandType QxTitleGroup() {
  using namespace QxTitleCommandType;
  return Group(kGame, "QxTitle", {Describe<MissionShow>("MissionShow")});
}

// Takes the place of the main `Show` of "Chat", adds the icons as the second field and no longer
// lets the title be empty. The text has to stay at index 4, where `chatMessageIndex` expects it.
CommandType QxChatGroup() {
  using namespace QxChatCommandType;
  return Group(kGame, "QxChat",
               {Describe<Show>("Show", {FIELD(Show, chatTitle, Input("chat_title")),
                                        FIELD(Show, icon, Icons()), FIELD(Show, voiceName, VoiceFile()),
                                        FIELD(Show, charaSystemName, Names("chara_system_name_array")),
                                        FIELD(Show, chat, ChatText())})});
}

// Repeats the four fields of the main `Show` and adds `showOption`, since a replacement takes over
// the whole command and nothing is merged field by field.
CommandType QxCharaGroup() {
  using namespace QxCharaCommandType;
  return Group(
      kGame, "QxChara",
      {Describe<Show>("Show", {FIELD(Show, filename, File(ParamResourceType::Image)),
                               FIELD(Show, systemName, NewName()), FIELD(Show, pos, Position()),
                               FIELD(Show, time, Input("time")), FIELD(Show, showOption, ShowOption())})});
}

// Has no namesake in "Effect", so it is added at the end of that group.
CommandType QxEffectGroup() {
  using namespace QxEffectCommandType;
  return Group(kGame, "QxEffect",
               {Describe<ForceChangeLayer>("ForceChangeLayer",
                                           {FIELD(ForceChangeLayer, systemName, NewName()),
                                            FIELD(ForceChangeLayer, addLayer, Input("add_layer"))})});
}

// Both commands have two ways on. The four fields of `Status` may each be left empty.
CommandType IkuConditionGroup() {
  using namespace IkuConditionCommandType;
  return Group(kGame, "IkuCondition",
               {Describe<EpiRead>("EpiRead", {FIELD(EpiRead, epiId, Input("epi_id"))}, 2),
                Describe<Status>("Status",
                                 {FIELD(Status, paramType, Optional(Input("param_type"))),
                                  FIELD(Status, paramCode, Optional(Input("param_code"))),
                                  FIELD(Status, minVal, Optional(Input("min_val"))),
                                  FIELD(Status, maxVal, Optional(Input("max_val")))},
                                 2)});
}

// This `Status` is another struct than the one in "IkuCondition", with another full name, so
// lookups by either keep them apart. Its fields are all required.
CommandType IkuGetGroup() {
  using namespace IkuGetCommandType;
  return Group(kGame, "IkuGet",
               {Describe<Status>("Status", {FIELD(Status, paramType, Input("param_type")),
                                            FIELD(Status, paramCode, Input("param_code")),
                                            FIELD(Status, value, Input("value"))})});
}

CommandType IkuGoTurnGroup() {
  using namespace IkuGoTurnCommandType;
  return Group(kGame, "IkuGoTurn", {Describe<Turn>("Turn", {FIELD(Turn, turnNum, Input("turn_num"))})});
}

#undef FIELD

// Keeps the name of `group` and the commands that `changes` does not mention. With "Chat" and
// "QxChat" the result is still called "Chat" and holds the new `Show` in its old first place, then
// `On` and `Off`. The replaced command keeps the full name that it got from its Qx group.
CommandType Changed(CommandType group, CommandType changes) {
  for (CommandClass& command : changes.Commands) group.ReplaceCommand(std::move(command));
  return group;
}

}  // namespace

// The pool is built at the first call, once even if threads race for it, and lives until the
// program ends. Pointers to its groups and commands can therefore be kept.
const CommandTypePool& MainCommandTypePool() {
  static const CommandTypePool pool{{TitleGroup(), Live2DGroup(), CharaGroup(), ChatGroup(), ImageGroup(),
                                     OtherGroup(), EffectGroup(), MusicGroup(), SelectionGroup(),
                                     ConditionGroup()}};
  return pool;
}

const CommandTypePool& QxCommandTypePool() {
  // The lambda runs at once, which lets the pool be put together in steps and still be const.
  static const CommandTypePool pool = [] {
    CommandTypePool merged = MainCommandTypePool();
    // Merging replaces whole groups by name. Without `Changed`, "QxChat" would become a group
    // beside "Chat", and "Chat" would keep its main `Show`. The three Iku groups are new and go to
    // the end.
    merged.MergeGameExtraCommandType(
        {Changed(TitleGroup(), QxTitleGroup()), Changed(ChatGroup(), QxChatGroup()),
         Changed(CharaGroup(), QxCharaGroup()), Changed(EffectGroup(), QxEffectGroup()), IkuConditionGroup(),
         IkuGetGroup(), IkuGoTurnGroup()});
    return merged;
  }();
  return pool;
}

}  // namespace velumen
