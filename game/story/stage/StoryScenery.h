#pragma once

#include <map>
#include <string>

#include "engine/base/Fields.h"
#include "engine/scene/Routine.h"

namespace engine {
class Object;
class Picture;
}  // namespace engine
struct EventNode;

// The pictures of a story: its backgrounds, and in front of the figures the framed picture and the cutscenes.
class StoryScenery {
  public:
    // -- Set by the template --
    engine::Ref<engine::Object> backgroundRoot, CutsceneRoot;
    engine::Ref<engine::Picture> background, CGFrame;

    // Keeps them ready, so that they are there when shown.
    static engine::Routine<> PrepareBackgrounds(std::vector<std::string> names);
    void ShowBackground(const std::string& name);  // a picture, or else an object
    void ClearBackground();

    void ImageOn(const EventNode& node);
    void DownloadImage(const EventNode& node);
    void ImageOff();  // fades it out
    void HideImage();

    void ShowCutscene(const std::string& name);
    void ClearCutscenes();

  private:
    void SetupBackGroundObject(const std::string& fileName);
    void HideBackgroundObject();
    void FadeFrameIn();

    std::map<std::string, engine::Ref<engine::Object>> backgroundObjs;
    std::string currentBackgroundObjKey;
    engine::Ref<engine::Object> cutsceneObject;

    FIELDS(StoryScenery, void, backgroundRoot, background, CGFrame, CutsceneRoot)
};
