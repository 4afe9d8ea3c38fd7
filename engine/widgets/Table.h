#pragma once

#include "engine/widgets/Container.h"
#include "engine/widgets/Pivot.h"

namespace engine {

// Puts its children side by side and then down, by the room that their widgets take: a column is as wide and
// a row as high as its largest content.
class Table : public Container {
  public:
    int columns = 0;                       // 0: all in one line
    glm::vec2 padding{0, 0};               // between columns and between rows
    Pivot pivot = Pivot::TopLeft;          // the point of the whole that lies on the table's position
    Pivot cellAlignment = Pivot::TopLeft;  // where content that is smaller than its cell stands

  protected:
    void place(const std::vector<Object*>& children) override;

  private:
    FIELDS(Table, Container, columns, padding, pivot, cellAlignment)
};

}  // namespace engine
