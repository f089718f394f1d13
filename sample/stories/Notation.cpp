/*
 * Compiles the text of a story into a StoryInfo of linked commands. CompileStory sends the lines
 * above the first blank one to ReadHead and the rest to ReadStep, which turns them into steps, and
 * then calls Finish. Steps keep their ways as names until Finish, when the places are known, so a
 * way may lead further down. While reading, the Compiler tracks who is on stage, with which face,
 * and which pictures are up, in the order of the text. A broken rule throws, and CompileStory adds
 * the file and the line.
 */
#include "sample/stories/Notation.h"

#include <algorithm>
#include <set>
#include <stdexcept>

#include "engine/values/Strings.h"
#include "game/story/CommandTypePool.h"
#include "game/story/StoryCommands.h"
#include "sample/Sources.h"
#include "sample/stories/Cast.h"

namespace velumen::sample {
namespace {

using WordList = std::vector<std::string>;

constexpr float kStepTime = 0.3f, kBackgroundTime = 0.6f, kMusicTime = 1;
constexpr int kBackgroundLayer = 0, kPictureLayer = 5, kFigureLayer = 10, kEffectLayer = 30;
// The order of the words counts: PlaceAmong turns a word into the number written into a command,
// so 藥草 becomes 3 and 著涼 becomes 4.
constexpr char kLessons[] = "咒文 星象 藥草 飛行 儀禮", kStates[] = "平穩 不錯 絕佳 著涼 受傷";
constexpr char kFaces[] = "normal smile laugh shy trouble angry cry surprise sleep cold";

/// Counted from 1; 0 if it is not among them.
int PlaceAmong(std::string_view words, std::string_view word) {
  const std::vector<std::string_view> all = Words(words);
  const auto found = std::ranges::find(all, word);
  return found == all.end() ? 0 : static_cast<int>(found - all.begin()) + 1;
}

void Require(bool holds, std::string_view fault) {
  // An invalid_argument keeps its own words in CompileStory's report; other exceptions, such as
  // the out_of_range of a failed at(), are told as a missing word.
  if (!holds) throw std::invalid_argument(std::string(fault));
}

const Actor& ActorCalled(std::string_view name) {
  const auto actor = std::ranges::find(Actors(), name, &Actor::name);
  Require(actor != Actors().end(), fmt::format("nobody is called {}", name));
  return *actor;
}

std::optional<Vec2> StagePosition(std::string_view word) {
  // "left" gives x 0.25, "middle" 0.5 and "right" 0.75, each with 0.5 for y, while "0.3#0.6" is
  // taken as it stands. A word of another form gives nothing, by which Enter tells a face or
  // gesture from a position.
  if (const int place = PlaceAmong("left middle right", word)) return Vec2{0.25f * place, 0.5f};
  const std::vector<std::string_view> xy = Split(word, '#');
  return xy.size() == 2 ? std::optional(Vec2{ParseFloat(xy[0]), ParseFloat(xy[1])}) : std::nullopt;
}

class Compiler {
 public:
  Compiler(std::string_view name, Language language) : name(name), language(language) {}

  void ReadHead(std::string_view line) {
    const std::string_view word = line.substr(0, line.find(':')), value = Trim(line.substr(word.size() + 1));
    Require(PlaceAmong("title sub place cast row", word), "no such word in a head");
    if (word == "title") story.MainTitle = Shown(value);
    if (word == "sub") story.SubTitle = Shown(value);
    if (word == "place") place = value;
    if (word != "cast") return;
    for (const std::string& pair : WordsOf(value)) {
      const WordList cells = CellsOf(pair, '=');
      models[ActorCalled(cells[0]).key] = cells.at(1);
    }
  }

  void ReadStep(std::string_view line) {
    const std::size_t arrow = line.find("-> ");
    const WordList ways = arrow == line.npos ? WordList() : WordsOf(line.substr(arrow + 3));
    const std::string_view body = Trim(line.substr(0, arrow));
    if (body.starts_with('*')) return AddAnswer(Trim(body.substr(1)), ways);
    // The first line that is no answer closes an open question. If it holds only ways, a chance
    // takes them as its outcomes and the line is used up; otherwise the line still has to be read
    // as a step of its own.
    if (question && Ask(body.empty() ? ways : WordList())) return;
    if (body.empty()) return steps.push_back({.ways = ways});

    const WordList words = WordsOf(body.substr(1, body.size() - (body.ends_with(']') ? 2 : 1)));
    switch (body.front()) {
      case '=':
        // A place is the index of the step that comes next: after 4 steps it is 4. At the end of
        // the text it equals steps.size(), which leads out of the story.
        return Require(places.emplace(words.at(0), steps.size()).second, "this place stands twice");
      case '?':
        question = {words};
        return;
      case '[':
        Direct(words);
        break;
      case '+':
        Enter(words);
        break;
      case '>':
        Add(Live2DCommandType::Move{OnStage(words.at(0)), StagePosition(words.at(1)).value(), kStepTime});
        break;
      case '-':
        Leave(words.at(0));
        break;
      case '!':
        AddPlain(words);
        break;
      default:
        Speak(body);
    }
    // One line can add several commands, such as a gesture, a face and a chat. Its ways belong to
    // the last of them, and the others simply lead on to the next.
    if (!ways.empty()) steps.back().ways = ways;
  }

  StoryInfo Finish() {
    if (question) Ask({});
    story.FirstCommandId = CommandAt(0);
    for (std::size_t i = 0; i < steps.size(); ++i) {
      // If step 0 speaks, step 1 only leads to "b", and "b" is step 3, then step 0 gets 3 as its
      // next command and step 1 yields none itself.
      if (!steps[i].command) continue;
      CommandInfo command = *steps[i].command;
      command.NextCommand.clear();
      for (const std::string& way : steps[i].ways) command.NextCommand.push_back(CommandAt(StepCalled(way)));
      if (command.NextCommand.empty()) command.NextCommand = {CommandAt(i + 1)};
      ListFiles(command);
      story.Commands.push_back(std::move(command));
    }
    story.NameCommandClasses();
    return story;
  }

 private:
  /// A command, or only a way to another step. Without ways it leads to the step below.
  struct Step {
    std::optional<CommandInfo> command;
    WordList ways;
  };
  struct Question {
    WordList words;  ///< its number; then "chance", a lesson and a factor
    WordList answers, ways;
    std::vector<float> odds;
  };

  template <class Command>
  void Add(Command command, WordList ways = {}) {
    // The id is the index that the new step will have. Steps without a command use up an index
    // too, so the ids can have gaps.
    const StoryCommandId id{static_cast<int>(steps.size())};
    steps.push_back(
        {StoryInfo::GetCommandInfoFromClass(StoryCommand(std::move(command)), id), std::move(ways)});
  }

  std::string Shown(std::string_view text) const {
    Require(!Contains(text, "{"), "a word of the pattern is missing");
    // Translate comes after both replacements, so it is given line breaks and the gender tag, not
    // ／ and a bare 妳.
    return Translate(ReplaceAll(ReplaceAll(text, "／", "\n"), "妳", "<gender>妳</gender>"), language);
  }

  const std::string& OnStage(std::string_view who) const {
    const std::string& key = ActorCalled(who).key;
    Require(faces.contains(key), fmt::format("{} is not there", who));
    return key;
  }

  void Enter(const WordList& words) {
    const std::string& key = ActorCalled(words.at(0)).key;
    // Beasts share the empty key, so on stage they could not be told apart.
    Require(!key.empty(), "a beast has no figure");
    const std::string model =
        models.contains(key) ? models[key] : key + (place == "training" ? "_training" : "_main");
    const std::optional<Vec2> position = words.size() > 1 ? StagePosition(words[1]) : std::nullopt;
    Add(Live2DCommandType::Show{model, key, position.value_or(StoryInfo::DefaultPos), kStepTime,
                                kFigureLayer});
    // This is set before Act runs, since a blush alone is shown with the face noted here.
    faces[key] = "exp_normal01";
    Act(key, {words.begin() + (position ? 2 : 1), words.end()});
  }

  void Leave(std::string_view who) {
    if (who == "all") {
      faces.clear();
      return Add(Live2DCommandType::AllClose{kStepTime});
    }
    Add(Live2DCommandType::Close{OnStage(who), kStepTime});
    faces.erase(OnStage(who));
  }

  /// Face, blush and gesture.
  void Act(const std::string& key, const WordList& words) {
    std::optional<std::string> blush;
    for (const std::string& word : words) {
      const std::string face = word.substr(0, word.find('0'));
      if (word.starts_with("ac_") || word.starts_with("idle_")) {
        Add(Live2DCommandType::Anim{key, word});
      } else if (word.starts_with("tere_")) {
        blush = word;
      } else {
        Require(PlaceAmong(kFaces, face), "no face or gesture is called " + word);
        // "smile" becomes exp_smile01, while "smile02" is checked as "smile" and becomes
        // exp_smile02.
        faces[key] = "exp_" + word + (face == word ? "01" : "");
        blush = blush.value_or("tere_off");
      }
    }
    // Face and blush go out as one command after the loop, so either may be written first. A face
    // without a blush gets tere_off, a blush alone keeps the present face, and gestures alone add
    // nothing here.
    if (blush) Add(Live2DCommandType::Expression{key, faces[key], *blush});
  }

  void Speak(std::string_view line) {
    // A line reads "title＝speaker＋speaker（acts）：text", where the title and the acts may be left
    // out.
    const std::vector<std::string_view> halves = Split(line, "：");
    Require(halves.size() > 1, "this is no step");
    const std::vector<std::string_view> who = Split(halves[0], "（"), names = Split(who[0], "＝");
    WordList acts = who.size() > 1 ? WordsOf(ReplaceAll(who[1], "）", "")) : WordList();
    // The text is cut off by length and not taken from halves[1], so further colons stay in it.
    QxChatCommandType::Show show{.chat =
                                     Shown(line.substr(halves[0].size() + std::string_view("：").size()))};
    // The voice is taken out of the acts, or Act would refuse it as an unknown face.
    if (const auto voice = std::ranges::find_if(acts, [](auto& act) { return act.starts_with("voice="); });
        voice != acts.end()) {
      show.voiceName = CellsOf(*voice, '=')[1];
      acts.erase(voice);
    }

    WordList speakers;
    for (const std::string_view speaker : Split(names.back(), "＋")) {
      speakers.emplace_back(speaker == "我" ? StoryInfo::NicknameCode : speaker);
      if (speaker.empty() || speaker == "我" || speaker == "？？？") continue;
      const Actor& actor = ActorCalled(speaker);
      // Under a title of its own, the speaker gets icon 0 instead of the actor's.
      show.icon.push_back(std::to_string(names.size() > 1 ? 0 : actor.id));
      if (faces.contains(actor.key)) show.charaSystemName.push_back(actor.key);
      if (!acts.empty()) Act(OnStage(speaker), acts);
      // Only the first speaker with a key names the voice, since voiceName is filled from then on.
      // Actor 12 with the third such voice of story "x" gives story_voice_12_3-x, and a line with
      // its own voice= does not move the count.
      if (show.voiceName.empty() && !actor.key.empty())
        show.voiceName = fmt::format("story_voice_{}_{}-{}", actor.id, ++voices, name);
    }
    if (show.icon.empty()) show.icon = {"0"};
    show.chatTitle = Shown(names.size() > 1 ? std::string(names[0]) : Join(speakers, "・"));
    Add(show);
    box_is_shown = true;
    if (place != "talk") return;
    // There a line neither speaks nor waits by itself.
    if (!show.voiceName.empty()) Add(MusicCommandType::Voice{show.voiceName});
    Add(OtherCommandType::Touch());
  }

  void AddAnswer(std::string_view text, const WordList& ways) {
    Require(question.has_value(), "an answer without a question");
    if (text.ends_with('%')) {
      const std::size_t blank = text.rfind(' ');
      // "Try it 40%" puts 40 into the odds and leaves "Try it" as the answer. Such an answer's
      // ways are not read; a chance takes its two from the line below.
      question->odds.push_back(ParseFloat(text.substr(blank + 1, text.size() - blank - 2)));
      text = text.substr(0, blank);
    } else {
      question->ways.push_back(ways.at(0));
    }
    question->answers.push_back(Shown(text));
  }

  /// The answers are complete. True if the question has used up `outcomes`, the ways on the line below it.
  bool Ask(const WordList& outcomes) {
    auto [words, answers, ways, odds] = *std::exchange(question, std::nullopt);
    Require(answers.size() == 2 || answers.size() == 3, "the question above wants two or three answers");
    const bool is_chance = words.size() > 1;
    Require(!is_chance || (outcomes.size() == 2 && odds.size() == answers.size()),
            "a chance wants odds and two ways");
    answers.resize(3);
    odds.resize(3);
    if (is_chance) {
      // For "? 3 chance 藥草 2" the question's number is 3, the lesson is also 3, and the factor is
      // 2.
      const int lesson = words.size() > 2 ? PlaceAmong(kLessons, words[2]) : 0;
      Add(SelectionCommandType::Probability{words[0], answers[0], odds[0], answers[1], odds[1], answers[2],
                                            odds[2], lesson ? std::to_string(lesson) : "",
                                            lesson ? words.at(3) : ""});
    } else {
      Add(SelectionCommandType::Show{words.at(0), answers[0], answers[1], answers[2]});
    }
    // The Param under the same number carries the branches: one way for each answer, in their
    // order, or the two outcomes of a chance.
    Add(ConditionCommandType::Param{words[0]}, is_chance ? outcomes : ways);
    return is_chance;
  }

  /// The picture of that name stays until the new one covers it. "" only takes it away.
  void ChangePicture(const std::string& key, const std::string& file, int layer) {
    using namespace ImageCommandType;
    const std::string fade(fade_type_str[0]);
    // The flag is cleared in any place, but the box is switched off only where the head names no
    // place.
    if (std::exchange(box_is_shown, false) && place.empty()) Add(ChatCommandType::Off());
    // The erase also tells whether a picture was up under this key. In a swap the 0.6 moves to the
    // last field of Close, Show follows, and a Wait of 0.6 ends it; a first picture gets no wait.
    const bool replaces = pictures.erase(key);
    if (replaces)
      Add(Close{key, fade, file.empty() ? kBackgroundTime : 0, file.empty() ? 0 : kBackgroundTime});
    if (!file.empty()) {
      Add(Show{file, key, StoryInfo::DefaultPos, fade, kBackgroundTime, layer, std::string(kMiddle)});
      pictures.insert(key);
    }
    if (replaces) Add(OtherCommandType::Wait{kBackgroundTime});
  }

  /// What stands in square brackets.
  void Direct(const WordList& words) {
    const std::string &word = words.at(0), first = words.size() > 1 ? words[1] : "";
    // "off" is looked for in the last word, so "[music off]" and "[effect rain off]" both work.
    // The off forms are tested before the plain ones, which would otherwise take these lines.
    const bool off = words.back() == "off";
    if (word == "bg")
      return ChangePicture("bg", off ? "" : "story_bg_" + first + "_" + words.at(2), kBackgroundLayer);
    if (word == "picture") return ChangePicture("picture", off ? "" : words.at(1), kPictureLayer);
    if (word == "title") return Add(TitleCommandType::Show{story.MainTitle, story.SubTitle});
    if (word == "music" && off) return Add(MusicCommandType::BGMStop{kMusicTime});
    if (word == "music") return Add(MusicCommandType::BGMPlay{words.at(1), kMusicTime});
    if (word == "sound" && off) return Add(MusicCommandType::StopSE{kStepTime});
    if (word == "sound") return Add(MusicCommandType::SE{words.at(1)});
    if (word == "voice") return Add(MusicCommandType::Voice{words.at(1)});
    if (word == "wait") return Add(OtherCommandType::Wait{ParseFloat(first)});
    if (word == "tap") return Add(OtherCommandType::Touch());
    if (word == "end") return Add(OtherCommandType::EndScript());
    if (word == "effect" && off) return Add(EffectCommandType::Stop{first});
    if (word == "effect")
      return Add(EffectCommandType::Show{first + "_ec", first, StoryInfo::DefaultPos, kEffectLayer});
    if (word == "mark")
      return Add(EffectCommandType::Show{"head_" + words.at(2) + "_ec", "mark", StoryInfo::DefaultPos, 0,
                                         OnStage(first)});
    if (word == "shake" && first.empty()) return Add(EffectCommandType::Shake());
    if (word == "shake") return Add(EffectCommandType::CharaShake{OnStage(first)});
    // This is the command that Ask adds too, so "[answer 3] -> a b" branches on the number 3 again
    // further down.
    if (word == "answer") return Add(ConditionCommandType::Param{words.at(1)});
    Require(place == "training" && (word == "get" || word == "if"), "no such direction here");
    word == "get" ? Give(words) : Test(words);
  }

  static std::string StateCode(std::string_view state) {
    Require(PlaceAmong(kStates, state), "no such state");
    return std::to_string(PlaceAmong(kStates, state));
  }

  void Give(const WordList& words) {
    using namespace IkuGetCommandType;
    const std::string &what = words.at(1), &value = words.at(2);
    if (what == "精神") return Add(Status{std::string(Stamina), "0", value});
    if (what == "狀況") return Add(Status{std::string(Condition), StateCode(value), "0"});
    if (what == "特質") return Add(Status{std::string(Characteristic), value, "0"});
    Require(PlaceAmong(kLessons, what), "no such lesson");
    Add(Status{std::string(Parameter), std::to_string(PlaceAmong(kLessons, what)), value});
  }

  void Test(const WordList& words) {
    using namespace IkuConditionCommandType;
    const std::string &what = words.at(1), &value = words.at(2);
    if (what == "插曲") return Add(EpiRead{ParseInt(value)});
    if (what == "狀況") return Add(Status{"3", StateCode(value)});
    if (what == "精神") return Add(Status{"4", "0", value, words.at(3)});
    if (what == "特質") return Add(Status{"5", value});
    Require(PlaceAmong(kLessons, what), "no such lesson");
    Add(Status{"1", std::to_string(PlaceAmong(kLessons, what)), value, words.at(3)});
  }

  /// "Group.Command field=value …"
  void AddPlain(const WordList& words) {
    const WordList named = CellsOf(words.at(0), '.');
    const CommandClass* kind = QxCommandTypePool().GetCommand(named[0], named.at(1));
    Require(kind, "no such command");
    CommandInfo command =
        *StoryInfo::GetCommandInfoFromClass(kind->blank, StoryCommandId{static_cast<int>(steps.size())});
    if (command.prms.contains("pos")) command.prms["pos"] = "0.5#0.5";
    for (std::size_t i = 1; i < words.size(); ++i) {
      const std::string field = words[i].substr(0, words[i].find('='));
      Require(command.prms.contains(field), "no such field: " + field);
      const std::string value = words[i].substr(field.size() + 1);
      const auto actor = std::ranges::find(Actors(), value, &Actor::name);
      // An actor's name is turned into the figure's key only in a field that ends in systemname,
      // in upper or lower case. A name nobody has stays as written.
      const bool names_figure = ToLower(field).ends_with("systemname") && actor != Actors().end();
      const bool is_shown = field.starts_with("chat") || field.starts_with("message");
      command.prms[field] = names_figure ? actor->key : is_shown ? Shown(value) : value;
    }
    steps.push_back({std::move(command)});
  }

  std::size_t StepCalled(const std::string& way) const {
    Require(way == "end" || places.contains(way), "no place is called " + way);
    // "end" is tried first, so a place of that name could not be reached; steps.size() stands for
    // the end.
    return way == "end" ? steps.size() : places.at(way);
  }

  StoryCommandId CommandAt(std::size_t step) const {
    // Steps that only lead on are followed by their first way. Once there have been as many hops
    // as there are steps, some step must have come twice.
    for (std::size_t hops = 0; step < steps.size() && !steps[step].command; ++hops) {
      Require(hops < steps.size(), "ways lead in a circle");
      step = StepCalled(steps[step].ways.at(0));
    }
    return step < steps.size() ? steps[step].command->Id : StoryCommandId::none;
  }

  void ListFiles(const CommandInfo& command) {
    for (const CommandField& field :
         QxCommandTypePool().GetCommand(command.CommandType, command.CommandName)->fields) {
      const std::string& file = command.prms.at(field.name);
      if (field.param.resourceType == ParamResourceType::None || file.empty()) continue;
      WordList& listed = story.ResourceDict[field.param.resourceType];
      if (std::ranges::count(listed, file) == 0) listed.push_back(file);
    }
  }

  const std::string_view name;
  const Language language;
  StoryInfo story;
  // "training" picks the training models and allows get and if, "talk" adds voice and touch
  // commands to a spoken line, and an empty place lets a change of picture switch the chat box
  // off.
  std::string place;
  std::map<std::string, std::string> models;  ///< by an actor's key, where it is not the usual one
  std::vector<Step> steps;
  std::map<std::string, std::size_t> places;
  std::optional<Question> question;
  int voices = 0;

  // The stage, as it is if the story is read from top to bottom.
  std::map<std::string, std::string> faces;
  std::set<std::string> pictures;
  bool box_is_shown = false;
};

}  // namespace

StoryInfo CompileStory(std::string_view name, std::string_view file, std::string_view text,
                       Language language) {
  Compiler compiler(name, language);
  int number = 0;
  try {
    bool in_head = true;
    for (const std::string_view line : Split(text, '\n')) {
      ++number;
      // The first blank line ends the head for good, so a text that begins with one has no head.
      // Skipped lines are counted too, which keeps the number true to the file.
      if (Trim(line).empty()) in_head = false;
      if (Trim(line).empty() || line.starts_with('#')) continue;
      in_head ? compiler.ReadHead(line) : compiler.ReadStep(Trim(line));
    }
    // Faults found only here, such as a way to an unknown place, are told with the number of the
    // last line.
    return compiler.Finish();
  } catch (const std::exception& error) {
    const bool is_told = dynamic_cast<const std::invalid_argument*>(&error);
    throw std::runtime_error(fmt::format("sample/{}:{}: {} ({})", file, number,
                                         is_told ? error.what() : "a word is missing", name));
  }
}

}  // namespace velumen::sample
