// Engine and view each have an Object and a Blackboard, and every component has an Object of its own.
global using BoardBlackboard = Brix.Match3.Blackboard;
global using BoardObject = Brix.Match3.Object;
global using ObjectEvent = Brix.Match3.Object.Event;
global using ViewBlackboard = MapDesign.Blackboard;
global using ViewObject = MapDesign.Object;
