/*
 * Gives motion tests a folder of resources they can write and a doll built from them. The
 * constructor redirects the device's asset folder, writes picture, atlas and skeleton, and only
 * then loads the skeleton, as each refers to the one before. Tests add files with write() and tell
 * which sprite a slot shows by its width.
 */
#pragma once

#include "engine/assets/Resources.h"
#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/motion/skeleton/Skeleton.h"
#include "tests/engine/base/TemporaryFolder.h"
#include "tests/engine/scene/SceneTest.h"

namespace engine {

// A scene whose built-in resources the test writes. A small figure, "doll", is there already: each of its
// sprites is as wide as its name says.
class MotionFiles : public SceneTest {
  public:
    MotionFiles() {
        device().assetFolder = folder.path;
        write("sheet.svg", R"(<svg width="16" height="16"></svg>)");
        write("sheet.atlas", R"({"texture": "sheet", "pixelsPerUnit": 1, "sprites": {
            "2": {"at": [0, 0, 2, 2]}, "4": {"at": [0, 0, 4, 2]}, "6": {"at": [0, 0, 6, 2]}}})");
        // The arm rests at x = 10 and keys for arm.x are added to that: "idle" puts it at 14 and
        // "blink" at 30. "blink" also empties the face, "turn" reaches 90 degrees after 0.2 s, and
        // "cast" gets its length of 1 s from its last event.
        write("doll.skeleton", R"({"atlas": "sheet",
            "bones": {"root": {}, "arm": {"parent": "root", "at": [10, 0]}, "tail": {"parent": "root", "lag": 1}},
            "slots": {"face": {"bone": "arm", "shows": "open"}, "hair": {"bone": "tail", "shows": "main"}},
            "skins": {"default": {"face/open": {"sprite": "2"}}, "face1": {"face/open": {"sprite": "4"}},
                      "0_hair12": {"hair/main": {"sprite": "6"}}, "normal_face1": {}},
            "animations": {
                "idle": {"duration": 0.4, "keys": {"arm.x": [[0, 4]]}},
                "blink": {"duration": 1, "keys": {"face.shows": [[0, ""]], "arm.x": [[0, 20]]}},
                "turn": {"duration": 1, "keys": {"root.turn": [[0, 0], [0.2, 90]]}},
                "cast": {"events": [{"time": 0, "name": "FX_ON", "int": 7}, {"time": 0.2, "name": "fx_offx"},
                                    {"time": 1, "name": "fx_off"}]}}})");
        skeleton = addSkeleton(*createObject("doll"), builtin<SkeletonData>("doll"));
    }
    // Points the device back to the old folder before the temporary one, a member, is destroyed.
    ~MotionFiles() override { device().assetFolder = folderBefore; }

    void write(const std::string& file, const std::string& text) { writeFile(folder.path / file, text); }
    // An empty slot has width 0, which no sprite of the atlas has.
    float widthIn(int slot) const {
        const Attachment* shown = skeleton->pose()->shownIn(slot);
        return shown ? shown->max.x - shown->min.x : 0;
    }

    // Initialised before the constructor's body runs, so it holds the folder as it was before the
    // change.
    const std::filesystem::path folderBefore = device().assetFolder;
    TemporaryFolder folder;
    Skeleton* skeleton;
};

}  // namespace engine
