// Opens something of the sample world off-screen, plays on it and writes a picture:
//     look [--size WxH] [--language TAG] WHAT [STEP ...] PICTURE.png
//
// WHAT is "hub" (that of the player who has it all), a scene ("gallery"), a template ("ui/common/UIPopUp_",
// "builtin:UI/TitleMenu") or the plain layout of a class ("plain:UIButton"). Steps: press:NAME, hold:NAME,
// drag:NAME:DX:DY, type:TEXT, open:TEMPLATE, wait:SECONDS, back, tree (prints the objects), keep (the next
// picture begins with the present screen, side by side), or the name of another picture. What is wrong with a
// pictured screen is printed.
#include <fmt/format.h>

#include "engine/assets/PlainTemplate.h"
#include "engine/assets/Template.h"
#include "engine/base/Files.h"
#include "engine/base/Number.h"
#include "engine/base/Text.h"
#include "engine/device/Arguments.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Image.h"
#include "tests/stage/ScreenFlaws.h"
#include "tests/stage/ServerProcess.h"
#include "tests/stage/Visit.h"

namespace {

using Words = std::vector<std::string>;

constexpr double settlingTime = 0.6;  // for opening animations

float number(const Words& parts, size_t index) {
    const auto value = index < parts.size() ? engine::parseFloat(parts[index]) : std::nullopt;
    if (!value) throw std::runtime_error("a number is missing in " + engine::join(parts, " "));
    return *value;
}

void open(GameStage& stage, const std::string& what) {
    if (what.starts_with("plain:"))
        stage.show(engine::Template(engine::plainTemplate(what.substr(6)), what).root());
    else if (what.find_first_of("/:") != std::string::npos)
        stage.openTemplate(what);
    else
        stage.openScene(what);
}

std::vector<engine::Image> keptScreens;

engine::Image pictureOf(GameStage& stage) {
    engine::pauseDrawing(false);
    stage.step();
    engine::Image screen = engine::captureScreen();
    engine::pauseDrawing(true);
    return screen;
}

engine::Image sideBySide(const std::vector<engine::Image>& screens) {
    const glm::ivec2 size = screens.front().size;
    engine::Image row({size.x * screens.size(), size.y});
    for (int y = 0; y < row.size.y; ++y)
        for (int x = 0; x < row.size.x; ++x) row.at(x, y) = screens[x / size.x].at(x % size.x, y);
    return row;
}

void takePicture(GameStage& stage, const std::string& file) {
    keptScreens.push_back(pictureOf(stage));
    engine::writeFile(std::filesystem::absolute(file), engine::writePng(sideBySide(keptScreens)));
    keptScreens.clear();
    for (const std::string& flaw : flawsOfScreen()) fmt::print("{}: {}\n", file, flaw);
}

void drag(GameStage& stage, const Words& parts) {
    const glm::vec2 way{number(parts, 2), number(parts, 3)};
    stage.drag(parts[1], way);
}

void play(GameStage& stage, const std::string& step) {
    const Words parts = engine::split(step, ":");
    const std::string& verb = parts.front();
    const std::string rest = step.substr(std::min(step.size(), verb.size() + 1));
    if (step.ends_with(".png")) return takePicture(stage, step);
    if (verb == "keep") return keptScreens.push_back(pictureOf(stage));
    if (verb == "tree") return fmt::print("{}", stage.tree());
    if (verb == "wait") return stage.wait(number(parts, 1));

    if (verb == "press")
        stage.press(rest);
    else if (verb == "hold")
        stage.hold(rest, 1.5);
    else if (verb == "drag")
        drag(stage, parts);
    else if (verb == "type")
        stage.type(rest);
    else if (verb == "open")
        open(stage, rest);
    else if (verb == "back")
        stage.pressBack();
    else
        throw std::runtime_error("unknown step " + step);
    stage.wait(settlingTime);
}

int look(Words words) {
    const Words size = engine::split(engine::takeOption(words, "--size", "640x1136"), "x");
    const std::string language = engine::takeOption(words, "--language", "en");
    const bool showsSomething = !words.empty() && (words.back().ends_with(".png") || words.back() == "tree");
    engine::expectArguments(showsSomething ? words : Words(), 2, words.size(),
                            "look [--size WxH] [--language TAG] WHAT [STEP ...] PICTURE.png");

    std::optional<ServerProcess> server;
    if (words.front() == "hub") server.emplace();
    Visit stage({.screen = {number(size, 0), number(size, 1)},
                 .draws = true,
                 .dataFolder = {},
                 .language = language});
    engine::pauseDrawing(true);
    if (server) {
        stage.startInHub(Visit::veteran());
        stage.errors.clear();
        stage.warnings.clear();
        words.erase(words.begin());
    } else {
        stage.loadWorld();
        words.front().insert(0, "open:");
    }
    for (const std::string& step : words) play(stage, step);
    for (const Words& lines : {stage.warnings, stage.errors})
        for (const std::string& line : lines) fmt::print(stderr, "{}\n", line);
    return stage.errors.empty() ? 0 : 1;
}

}  // namespace

int main(int count, char** arguments) {
    return engine::runProgram(count, arguments, look);
}
