/*
 * Joins the sample texts into one Traditional table and derives the Simplified one from it.
 * `SampleTextFile` picks the table by name; each is made at its first use and then kept for the
 * rest of the run. The conversion passes through OpenCC first and then through the word pairs of
 * `kMainland`.
 */
#include "sample/texts/SampleTexts.h"

#include <fmt/format.h>

#include <algorithm>
#include <opencc/SimpleConverter.hpp>

#include "engine/values/Strings.h"
#include "sample/Cache.h"
#include "sample/Sources.h"

namespace velumen {
namespace {

/// The converter changes the characters only. Its list of phrases is a computer's: it makes wallpaper of a
/// tablecloth. So the words that the mainland says otherwise stand here, as the converter leaves them.
constexpr std::pair<const char*, const char*> kMainland[] = {
    {"妳", "你"},         {"牠", "它"},         {"暱", "昵"},         {"擡", "抬"},
    {"咖哩", "咖喱"},     {"机率", "概率"},     {"登入", "登录"},     {"登出", "退出登录"},
    {"乳酪", "奶酪"},     {"义大利", "意大利"}, {"设定", "设置"},     {"选单", "菜单"},
    {"讯号", "信号"},     {"讯息", "消息"},     {"连线", "连接"},     {"装置", "设备"},
    {"储存", "保存"},     {"快取", "缓存"},     {"预设", "默认"},     {"资料夹", "文件夹"},
    {"程式", "程序"},     {"联络", "联系"},     {"档案", "文件"},     {"影片", "视频"},
    {"磁碟", "磁盘"},     {"连结", "链接"},     {"搜寻", "搜索"},     {"点选", "点击"},
    {"伺服器", "服务器"}, {"杂凑", "哈希"},     {"网路", "网络"},     {"萤幕", "屏幕"},
    {"视窗", "窗口"},     {"帐", "账"},         {"位址", "地址"},     {"砲", "炮"},
    {"瞇", "眯"},         {"摀", "捂"},         {"菫", "堇"},         {"夹著", "夹着"},
    {"隐私权", "隐私"},   {"高丽菜", "卷心菜"}, {"红萝卜", "胡萝卜"}, {"巡夜大账", "巡夜大帐"},
    {"连接奖", "连线奖"}, {"阶级", "等阶"},     {"评等", "评级"},     {"略过", "跳过"},
    {"追踪", "关注"},     {"姊", "姐"},         {"半形", "半角"},     {"报导", "报道"},
    {"贩售", "出售"},     {"储值", "充值"},     {"缩时", "加速"},     {"核准", "批准"},
    {"关键字", "关键词"}, {"窜改", "篡改"},     {"范例", "示例"},     {"社群", "社区"},
    {"信件程", "邮件程"}, {"回报", "反馈"},     {"马铃薯", "土豆"},   {"有加蜂", "加了蜂"},
    {"作了一", "做了一"}, {"总铺师", "大掌勺"}, {"办桌", "摆席"},     {"纪录", "记录"},
    {"新记录", "新纪录"}, {"佳记录", "佳纪录"}, {"快记录", "快纪录"}, {"画著", "画着"}};

Bytes JoinTextFiles() {
  Bytes table = "\"Key\",\"Value\"\n";
  for (const std::string& name : sample::ListSources("texts")) {
    if (!name.ends_with(".txt")) continue;
    const Bytes texts = sample::ReadSource("texts/" + name);
    for (const std::string_view line : sample::LinesOf(texts)) table.append(line).push_back('\n');
  }
  return table;
}

const Bytes& TraditionalTable() {
  static const Bytes table = JoinTextFiles();
  return table;
}

const Bytes& SimplifiedTable() {
  // The key holds the word list and the whole Traditional table, so a change to either is
  // converted afresh instead of being answered with the old result.
  static const Bytes table =  // converting all texts would hold up every start
      sample::Cache().Get("simplified texts " + MainlandWords() + TraditionalTable(),
                          [] { return ToSimplified(TraditionalTable()); });
  return table;
}

}  // namespace

std::optional<Bytes> SampleTextFile(std::string_view name) {
  if (name == "LocalizeStringsTW") return TraditionalTable();
  if (name == "LocalizeStringsCN") return SimplifiedTable();
  return std::nullopt;
}

const std::string& MainlandWords() {
  static const std::string all = [] {
    std::string words;
    for (const auto& [from, to] : kMainland) words += fmt::format("{} {}\n", from, to);
    return words;
  }();
  return all;
}

std::string ToSimplified(std::string_view traditional) {
  // Plain ASCII returns before the converter is built. The cast matters where `char` is signed:
  // there the bytes of a Chinese character are negative and would not exceed 127.
  const auto is_chinese = [](char c) { return static_cast<unsigned char>(c) > 127; };
  if (std::ranges::none_of(traditional, is_chinese)) return std::string(traditional);
  static const opencc::SimpleConverter converter("tw2s.json");
  std::string text = converter.Convert(std::string(traditional));
  // The pairs apply in the order of the list, each to what the former ones left. 帐 becomes 账
  // everywhere, which turns 巡夜大帐 into 巡夜大账, and a later pair turns that back. Placed before the
  // first, the later pair would find nothing to restore.
  for (const auto& [from, to] : kMainland) text = ReplaceAll(text, from, to);
  return text;
}

}  // namespace velumen
