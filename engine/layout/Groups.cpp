/*
 * Places children in rows, columns and grids. Group does the common part: it fits its own size to
 * what the children need, then lets the subclass work out an offset and a size for each child,
 * which Put turns into a place. Offsets run right and down from the upper left of the padded room,
 * while places count upwards, so Put flips the vertical axis.
 */
#include "engine/layout/Groups.h"

#include <algorithm>

#include "engine/objects/Object.h"
#include "engine/templates/Attributes.h"
#include "engine/templates/Registered.h"

namespace velumen {
namespace {

const Registered<Row, Column, Grid, LayoutItem> registered;

float GrowOf(const Object& child) {
  const Ref<LayoutItem> item = child.Find<LayoutItem>();
  return item ? item->Grow() : 0;
}

Vec2 Sum(Edges edges) { return {edges.left + edges.right, edges.top + edges.bottom}; }

}  // namespace

void Group::ReadTemplate(Attributes& attributes) {
  Fit::ReadTemplate(attributes);
  attributes.Read("padding", padding);
  int point = 0;
  if (attributes.ReadChoice("gather", point,
                            {"bottom-left", "bottom", "bottom-right", "left", "center", "right", "top-left",
                             "top", "top-right"})) {
    // The names run in rows of three from the bottom: "top-left" is 6, which gives (0, 2) and,
    // halved, (0, 1).
    alignment = Vec2{static_cast<float>(point % 3), static_cast<float>(point / 3)} * 0.5f;
  }
}

void Group::Arrange() {
  FitTo(*this);
  PlaceChildren();
}

Group::Members Group::Placed() const {
  Members members = Node().Children();
  std::erase_if(members, [](const Ref<Object>& child) {
    const Ref<LayoutItem> item = child->Find<LayoutItem>();
    return !child->IsSwitchedOn() || (item && item->IsIgnored());
  });
  return members;
}

Vec2 Group::Room() const { return Node().place.Size() - Sum(padding); }

void Group::Put(Object& child, Vec2 offset, Vec2 size) const {
  Place& place = child.place;
  const Vec2 pivot = place.Pivot();
  place.SetAnchors({0, 1}, {0, 1});
  place.SetSizeOffset(size);
  // With no padding, a child of 100 by 50 with a central pivot at offset (110, 0) is anchored at
  // (160, -25).
  place.SetAnchored(
      {padding.left + offset.x + size.x * pivot.x, -padding.top - offset.y - size.y * (1 - pivot.y)});
}

void Line::ReadTemplate(Attributes& attributes) {
  Group::ReadTemplate(attributes);
  attributes.Read("spacing", spacing);
  attributes.Read("stretch", stretching);
}

Vec2 Line::Needed(const Members& members) const {
  Vec2 needed;
  for (const Ref<Object>& child : members) {
    const Vec2 size = child->place.Size();
    // A child that grows adds no length here, yet it still counts for the spacing and the breadth.
    if (GrowOf(*child) <= 0) needed.*along += size.*along;
    needed.*across = std::max(needed.*across, size.*across);
  }
  if (!members.empty()) needed.*along += spacing * static_cast<float>(members.size() - 1);
  return needed;
}

float Line::PreferredWidth() const { return Needed(Placed()).x + Sum(padding).x; }
float Line::PreferredHeight(float) const { return Needed(Placed()).y + Sum(padding).y; }

void Line::PlaceChildren() {
  const Members members = Placed();
  const Vec2 room = Room();
  const Vec2 spare = room - Needed(members);
  float shares = 0;
  for (const Ref<Object>& child : members) shares += std::max(0.0f, GrowOf(*child));

  // Growing children use up the spare length, so the line begins at 0 if there are any.
  float next = shares > 0 ? 0 : Offset(spare).*along;
  for (const Ref<Object>& child : members) {
    Vec2 size = child->place.Size();
    // A spare length of 300 with shares 1 and 2 gives 100 and 200. When the others already
    // overflow the room, a growing child gets 0 rather than a negative size.
    if (const float grow = GrowOf(*child); grow > 0)
      size.*along = std::max(0.0f, spare.*along) * grow / shares;
    if (stretching) size.*across = room.*across;
    Vec2 offset = Offset(room - size);
    offset.*along = next;
    Put(*child, offset, size);
    next += size.*along + spacing;
  }
}

void Grid::ReadTemplate(Attributes& attributes) {
  Group::ReadTemplate(attributes);
  attributes.Read("cellSize", cell);
  attributes.Read("spacing", spacing);
  attributes.Read("columns", columns);
}

int Grid::ColumnsIn(float width) const {
  if (columns > 0) return columns;
  constexpr float kRounding = 0.001f;
  // One spacing is added because n cells have only n - 1 gaps: 400 wide with cells of 100 and gaps
  // of 50 gives 450 / 150 = 3 columns. The rounding term keeps such an exact fit from falling to
  // 2.
  const float room = width - Sum(padding).x + spacing.x + kRounding;
  return static_cast<int>(std::clamp(room / std::max(1.0f, cell.x + spacing.x), 1.0f, 10000.0f));
}

Vec2 Grid::Needed(int count, int in_a_line) const {
  // This also keeps PreferredWidth, which may pass the count as the line length, from causing a
  // division by 0.
  if (count == 0) return {};
  const int lines = (count + in_a_line - 1) / in_a_line;
  return (cell + spacing) * Vec2{static_cast<float>(std::min(count, in_a_line)), static_cast<float>(lines)} -
         spacing;
}

float Grid::PreferredWidth() const {
  const int count = static_cast<int>(Placed().size());
  // Without a fixed number of columns the grid would like all its cells in one line.
  return Needed(count, columns > 0 ? columns : count).x + Sum(padding).x;
}

float Grid::PreferredHeight(float width) const {
  return Needed(static_cast<int>(Placed().size()), ColumnsIn(width)).y + Sum(padding).y;
}

void Grid::PlaceChildren() {
  const Members members = Placed();
  const int count = static_cast<int>(members.size());
  const int in_a_line = ColumnsIn(Node().place.Size().x);
  const Vec2 start = Offset(Room() - Needed(count, in_a_line));
  for (int i = 0; i < count; ++i) {
    const Vec2 slot{static_cast<float>(i % in_a_line), static_cast<float>(i / in_a_line)};
    Put(*members[i], start + (cell + spacing) * slot, cell);
  }
}

void LayoutItem::ReadTemplate(Attributes& attributes) {
  attributes.Read("ignored", ignored);
  attributes.Read("grow", grow);
}

void LayoutItem::SetIgnored(bool on) {
  ignored = on;
  LayoutChanged(Node());
}

void LayoutItem::SetGrow(float share) {
  grow = share;
  LayoutChanged(Node());
}

}  // namespace velumen
