#pragma once

namespace engine {
class Object;
}

void RefreshPlayerTitle(engine::Object* badge);  // nothing on an object that is none
