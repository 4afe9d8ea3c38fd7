/*
 * Measures a frame of 100 animated skeletons that are all made from one SkeletonData of 30 bones.
 * figureOf builds that data in code, so no asset file is read. Each round steps the runtime by a
 * sixtieth of a second and then gathers every pose into a single mesh.
 */
#include "engine/motion/skeleton/Skeleton.h"

#include <benchmark/benchmark.h>

#include "engine/scene/Object.h"
#include "engine/scene/Runtime.h"

namespace engine {
namespace {

// Every bone turns and moves, and has a picture; every tenth lags.
std::shared_ptr<SkeletonData> figureOf(int bones) {
    using Moves = SkeletonAnimation::Moves;
    auto data = std::make_shared<SkeletonData>();
    SkeletonAnimation walk{"walk", 1, {}, {{0.5f, "step", 0, 0, ""}}};
    for (int i = 0; i < bones; ++i) {
        // Bone i hangs on bone i / 2, which comes before it in the list. Bone 29 goes through 14,
        // 7, 3 and 1 to the root, 0, whose own parent is -1.
        data->bones.push_back({std::to_string(i), i == 0 ? -1 : i / 2, {{5, 10}}, i % 10 == 9 ? 1.f : 0.f});
        data->slots.push_back({std::to_string(i), i, glm::vec4(1), 0});
        for (const Moves moves : {Moves::Turn, Moves::Y})
            walk.channels.push_back({moves, i, {{0, 0}, {0.25f, 20}, {0.5f, 0}, {0.75f, -20}, {1, 0}}});
    }
    data->pictures = {"any/picture"};
    data->skins.emplace_back("default").attachments[0] = {{-5, -5}, {5, 5}, {0, 0}, {1, 1}};
    data->animations = {walk};
    return data;
}

// A frame, with the meshes made, may take 1 ms.
void hundredSkeletonsOfThirtyBones(benchmark::State& state) {
    Runtime runtime;
    const auto data = figureOf(30);
    std::vector<Skeleton*> all;
    for (int i = 0; i < 100; ++i)
        all.emplace_back(addSkeleton(*createObject("figure"), data))->state()->setAnimation(0, "walk", true);
    Mesh mesh;
    for (auto _ : state) {
        runtime.step(1.0 / 60);
        // Without this each frame would add its vertices to those of the frames before.
        mesh.clear();
        for (Skeleton* skeleton : all) skeleton->pose()->addTo(mesh);
        benchmark::DoNotOptimize(mesh.vertices.data());
    }
}
// Limit: a frame of 100 skeletons = hundredSkeletonsOfThirtyBones < 1 ms
BENCHMARK(hundredSkeletonsOfThirtyBones)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
