/*
 * Carries a battle's place and map data from the server's answer, and hands them on in the form
 * that ServerMap takes.
 */
#pragma once

#include "game/battle/client/ServerMap.h"
#include "game/net/apidata/Response.h"

// The answer to "EnterPVE" and "EnterPVP", as a request reads it.
struct StageReply : APIData::Response {
    int areaID = 0;
    int questID = -1;
    std::string markMapName, mapData;

    // The result holds copies, so it can outlive the reply.
    ServerMap::Reply Map() const {
        auto map = std::make_shared<APIData::OverwriteMapResult>();
        map->areaID = areaID;
        map->questID = questID;
        map->markMapName = markMapName;
        map->mapData = mapData;
        return map;
    }

    FIELDS(StageReply, APIData::Response, areaID, questID, markMapName, mapData)
};
