/*
 * Builds a map controller over an empty panel and one node template, then lays out nodes from
 * pairs of ids and looks at the result through GetNode. A test calls show first, since that hands
 * the controller its nodes and the callback that writes a clicked id into the fixture.
 */
#include <gtest/gtest.h>

#include "game/quests/map/IdleGameMapController.h"
#include "tests/game/teams/SamplePlayer.h"

namespace {

class NodeMaps : public testing::Test, public SamplePlayer {
  public:
    NodeMaps() {
        engine::Object* original = engine::createTemplate("Node");
        auto* node = original->add<NodeMap::IdleGameMapIconNode>();
        node->line = original->add<engine::Line>();
        node->selectHint = engine::createObject("Selected", original);

        engine::Object* root = engine::createObject("Map");
        map = root->add<NodeMap::IdleGameMapController>();
        map->Root = root->add<engine::Panel>();
        map->nodeRef = original;
    }

    // Each is an id and that of the one before it; it stands at ten times its id.
    void show(std::initializer_list<std::pair<int, int>> route) {
        std::vector<NodeMap::NodeData> nodes;
        for (const auto& [id, before] : route) {
            auto row = std::make_shared<ExpeditionInformation>();
            row->id = id;
            row->mapPreNode = before;
            row->mapX = 10.0f * static_cast<float>(id);
            nodes.push_back(std::make_shared<NodeMap::IdleGameMapIconNodeData>(row, 1));
        }
        map->Setup(nodes, [this](const NodeMap::NodeData& data) { clicked = data->ID(); });
    }

    NodeMap::IdleGameMapController* map;
    int clicked = -1;
};

TEST_F(NodeMaps, NodesAreJoinedSelectedAndClicked) {
    // Node 1 names 0, which is no node, so its line ends at 0. Node 5 stands at 50 and node 1 at
    // 10, so the line of node 5 ends at 10 - 50 = -40.
    show({{1, 0}, {2, 1}, {5, 1}});
    EXPECT_EQ(map->GetNode(1)->line->to.x, 0);
    EXPECT_EQ(map->GetNode(5)->line->to.x, -40);

    map->SelectNode(2, 1);
    EXPECT_TRUE(map->GetNode(2)->selectHint->isActive());
    EXPECT_FALSE(map->GetNode(1)->selectHint->isActive());
    map->GetNode(5)->Click();
    EXPECT_EQ(clicked, 5);
}

TEST_F(NodeMaps, NodesOfAnEarlierMapAreUsedAgainButNeverFound) {
    show({{1, 0}, {2, 1}, {3, 2}});
    // The second map needs one node where three exist: the child count stays at 3, yet id 3 must
    // no longer be found.
    show({{4, 3}});
    EXPECT_EQ(map->object()->childList().size(), 3u);
    EXPECT_EQ(map->GetNode(3), nullptr);
    EXPECT_EQ(map->GetNode(4)->line->to.x, 0);
}

}  // namespace
