// Objects as JSON text: `name`, `active`, `at`, `turn`, `scale`, `layer`, `tag` and `children` belong to the
// object, every other key is a component class with its fields. Whatever is wrong with a text is logged with
// file, object and key, and the rest is made.
//
// With "use": "bundle/asset" or "builtin:path" an object begins as that template, whose paths start at this
// object. Its own keys are laid over it: they fill the components that are there (a subclass takes the place
// of its base; events get further calls) and the children of the same name; all else is added.
//
//     {"name": "Ask", "use": "builtin:UI/Dialog", "children": [{"name": "Frame", "Sprite": {"height": 600}}]}
#pragma once

#include <string>
#include <string_view>

namespace engine {

class Object;

// The objects stand in no scene. nullptr if the text is no JSON object. Paths start below the root, which is
// "".
Object* makeTemplate(std::string_view text, const std::string& file);

// A list of objects, for the top of the scene that is being loaded. Paths also start at the top:
// "/Canvas/Title".
void makeScene(std::string_view text, const std::string& file);

}  // namespace engine
