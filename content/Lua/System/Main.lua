-- The client calls these.

function Main()
end

function Update()
end

function LateUpdate()
end

function FixedUpdate(seconds)
    Time:SetFixedDelta(seconds)
end

-- Called twice for each scene.
function OnLevelWasLoaded(index)
    if Scene then
        Scene.Enter()
    end
end
